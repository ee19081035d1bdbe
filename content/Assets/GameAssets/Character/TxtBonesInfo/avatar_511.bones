model: Assets/GameAssets/Character/Models/HoodieLagoon.model
