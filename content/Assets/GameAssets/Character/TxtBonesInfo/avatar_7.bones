model: Assets/GameAssets/Character/Models/CalmFace.model
