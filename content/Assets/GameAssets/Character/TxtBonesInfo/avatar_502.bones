model: Assets/GameAssets/Character/Models/ShortHairDark.model
