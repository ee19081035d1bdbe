model: Assets/GameAssets/Character/Models/OvenGloves.model
