model: Assets/GameAssets/Character/Models/HoodieInk.model
