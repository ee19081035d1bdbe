-- A spectator's screen. The program's component of the same name does the work.
local WatchBattleView = View.new "WatchBattleView"
WatchBattleView.folder = "Assets/GameAssets/UI/Battle/"

return WatchBattleView
