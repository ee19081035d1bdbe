model: Assets/GameAssets/Character/Models/KiteAmber.model
