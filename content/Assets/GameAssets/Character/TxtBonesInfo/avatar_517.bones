model: Assets/GameAssets/Character/Models/NapeDark.model
