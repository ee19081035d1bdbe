model: Assets/GameAssets/Character/Models/Kite.model
