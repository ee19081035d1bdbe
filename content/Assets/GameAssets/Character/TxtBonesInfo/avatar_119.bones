model: Assets/GameAssets/Character/Models/HerBody.model
