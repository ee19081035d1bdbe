-- The controls of a battle. The program's own components do the work.
local ControlPlayerView = View.new "ControlPlayerView"
ControlPlayerView.folder = "Assets/GameAssets/UI/Battle/"
return ControlPlayerView
