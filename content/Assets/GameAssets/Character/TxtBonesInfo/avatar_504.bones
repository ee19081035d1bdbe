model: Assets/GameAssets/Character/Models/StrawHatRose.model
