model: Assets/GameAssets/Character/Models/Sunglasses.model
