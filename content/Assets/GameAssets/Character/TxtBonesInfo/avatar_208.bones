model: Assets/GameAssets/Character/Models/BambooHat.model
