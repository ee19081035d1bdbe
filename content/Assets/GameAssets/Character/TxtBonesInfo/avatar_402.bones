model: Assets/GameAssets/Character/Models/Plates.model
