model: Assets/GameAssets/Character/Models/LocksRed.model
