-- Won, lost or drawn. The program opens it, plays it and closes it.
local AgainstBattleEndView = View.new "AgainstBattleEndView"
AgainstBattleEndView.folder = "Assets/GameAssets/UI/Battle/"

function AgainstBattleEndView:_Init()
    -- Nothing is left to fight with, and the clock and the last praise would show behind the word and the last scoreboard.
    local hud = ViewHelper.getShowViewObj(ViewType.ControlPlayerView)
    if hud then hud:Get(Engine.CanvasGroup).Alpha = 0 end
    ViewHelper.hideFlowMsg()
end

return AgainstBattleEndView
