model: Assets/GameAssets/Character/Models/ShoulderPlates.model
