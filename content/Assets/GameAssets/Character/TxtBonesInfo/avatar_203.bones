model: Assets/GameAssets/Character/Models/Hoodie.model
