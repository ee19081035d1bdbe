model: Assets/GameAssets/Character/Models/OurCap.model
