-- The banner of the last one standing, for the seconds before the result.
local Sounds = require "Sounds"

local VictoryView = View.new "VictoryView"
VictoryView.folder = "Assets/GameAssets/UI/Battle/"

local VICTORY_SOUND = 188
local TURN_SECONDS = 30

function VictoryView:_Init()
    Sounds.play(VICTORY_SOUND)
    EventCenter.fireForLua "AUDIO_RESULT_AUDIO_TRIGGER"
    EventCenter.fireForLua "CLIENT_VICTORY"
    -- Of one whose mates have won without him.
    for _, name in ipairs { ViewType.GazeKillerView, ViewType.WatchBattleView } do ViewHelper.closeView(name) end
    -- Nothing is left to fight with, or to read.
    local hud = ViewHelper.getShowViewObj(ViewType.ControlPlayerView)
    local group = hud and hud:Get(Engine.CanvasGroup)
    if group then group.Alpha, group.TakesHits = 0, false end
    ViewHelper.hideFlowMsg()
    local rays = self:at("rays").Transform
    Engine.Tweens.Value(0, 360, TURN_SECONDS, function(degrees) rays.LocalEuler = Engine.Vector3(0, 0, -degrees) end, rays):SetEase(Engine.EEase.Linear)
end

return VictoryView
