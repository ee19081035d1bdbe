model: Assets/GameAssets/Character/Models/Body.model
