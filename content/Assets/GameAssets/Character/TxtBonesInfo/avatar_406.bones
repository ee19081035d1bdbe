model: Assets/GameAssets/Character/Models/Visor.model
