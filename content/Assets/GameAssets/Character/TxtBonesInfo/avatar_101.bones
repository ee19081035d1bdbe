model: Assets/GameAssets/Character/Models/Ponytail.model
