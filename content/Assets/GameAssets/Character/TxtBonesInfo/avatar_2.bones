model: Assets/GameAssets/Character/Models/Nape.model
