model: Assets/GameAssets/Character/Models/Jeans.model
