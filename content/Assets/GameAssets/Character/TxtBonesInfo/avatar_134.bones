model: Assets/GameAssets/Character/Models/ShortJacket.model
