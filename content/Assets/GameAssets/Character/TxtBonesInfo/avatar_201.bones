model: Assets/GameAssets/Character/Models/StrawHat.model
