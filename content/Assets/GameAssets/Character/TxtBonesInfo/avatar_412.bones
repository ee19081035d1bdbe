model: Assets/GameAssets/Character/Models/OurJersey.model
