model: Assets/GameAssets/Character/Models/WorkJacketAmber.model
