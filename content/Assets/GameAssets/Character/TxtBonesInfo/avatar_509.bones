model: Assets/GameAssets/Character/Models/WorkJacketSnow.model
