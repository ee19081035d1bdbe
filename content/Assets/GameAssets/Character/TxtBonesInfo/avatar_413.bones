model: Assets/GameAssets/Character/Models/TheirJersey.model
