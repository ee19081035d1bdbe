model: Assets/GameAssets/Character/Models/BambooHatLagoon.model
