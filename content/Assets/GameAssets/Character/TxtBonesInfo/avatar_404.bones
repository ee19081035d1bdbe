model: Assets/GameAssets/Character/Models/Cap.model
