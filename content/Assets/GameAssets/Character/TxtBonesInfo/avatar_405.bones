model: Assets/GameAssets/Character/Models/Pot.model
