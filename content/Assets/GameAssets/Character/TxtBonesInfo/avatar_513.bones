model: Assets/GameAssets/Character/Models/HoodieSand.model
