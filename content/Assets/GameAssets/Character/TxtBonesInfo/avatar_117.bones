model: Assets/GameAssets/Character/Models/AmberShoes.model
