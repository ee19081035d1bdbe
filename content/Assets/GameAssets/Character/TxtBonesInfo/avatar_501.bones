model: Assets/GameAssets/Character/Models/ShortHairFair.model
