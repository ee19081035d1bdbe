-- Covers the window while a portal carries the player. The program opens and closes it.
local TransferSkillView = View.new "TransferSkillView"
TransferSkillView.folder = "Assets/GameAssets/UI/Battle/"

return TransferSkillView
