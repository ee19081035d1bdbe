model: Assets/GameAssets/Character/Models/PonytailRed.model
