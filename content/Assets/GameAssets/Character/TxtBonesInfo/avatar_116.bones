model: Assets/GameAssets/Character/Models/DarkTrousers.model
