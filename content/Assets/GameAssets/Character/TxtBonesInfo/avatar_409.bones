model: Assets/GameAssets/Character/Models/Tower.model
