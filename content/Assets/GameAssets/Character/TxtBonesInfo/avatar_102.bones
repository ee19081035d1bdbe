model: Assets/GameAssets/Character/Models/Locks.model
