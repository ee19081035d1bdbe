model: Assets/GameAssets/Character/Models/NapeFair.model
