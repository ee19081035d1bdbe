-- Won, lost or drawn. The program opens it, plays it and closes it.
local AgainstBattleEndView = View.new "AgainstBattleEndView"
AgainstBattleEndView.folder = "Assets/GameAssets/UI/Battle/"

return AgainstBattleEndView
