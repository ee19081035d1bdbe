model: Assets/GameAssets/Character/Models/Rucksack.model
