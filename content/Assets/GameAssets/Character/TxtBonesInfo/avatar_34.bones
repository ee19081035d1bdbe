model: Assets/GameAssets/Character/Models/WorkJacket.model
