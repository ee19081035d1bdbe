model: Assets/GameAssets/Character/Models/CanvasShoes.model
