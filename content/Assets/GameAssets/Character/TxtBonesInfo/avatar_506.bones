model: Assets/GameAssets/Character/Models/HoodMoss.model
