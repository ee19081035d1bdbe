model: Assets/GameAssets/Character/Models/WorkTrousers.model
