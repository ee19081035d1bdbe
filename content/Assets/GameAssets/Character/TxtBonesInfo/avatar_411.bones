model: Assets/GameAssets/Character/Models/TheirCap.model
