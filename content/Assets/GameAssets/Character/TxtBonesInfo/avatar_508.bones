model: Assets/GameAssets/Character/Models/WorkJacketMoss.model
