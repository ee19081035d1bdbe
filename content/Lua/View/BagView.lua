-- The bag of a battle. BagUI does the work, and hides the screen when the player closes it.
local BagView = View.new "BagView"
BagView.folder = "Assets/GameAssets/UI/Battle/"
BagView.is_kept = true

return BagView
