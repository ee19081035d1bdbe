model: Assets/GameAssets/Character/Models/ClothGloves.model
