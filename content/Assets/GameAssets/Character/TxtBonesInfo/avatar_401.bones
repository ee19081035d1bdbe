model: Assets/GameAssets/Character/Models/Vest.model
