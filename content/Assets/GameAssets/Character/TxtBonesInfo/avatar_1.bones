model: Assets/GameAssets/Character/Models/ShortHair.model
