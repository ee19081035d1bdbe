model: Assets/GameAssets/Character/Models/HisBody.model
