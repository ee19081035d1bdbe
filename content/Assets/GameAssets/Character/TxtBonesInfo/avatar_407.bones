model: Assets/GameAssets/Character/Models/Pouch.model
