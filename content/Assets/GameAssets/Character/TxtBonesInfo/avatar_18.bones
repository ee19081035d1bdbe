model: Assets/GameAssets/Character/Models/Satchel.model
