model: Assets/GameAssets/Character/Models/SatchelRose.model
