model: Assets/GameAssets/Character/Models/Hood.model
