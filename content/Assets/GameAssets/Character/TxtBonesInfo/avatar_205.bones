model: Assets/GameAssets/Character/Models/RainBoots.model
