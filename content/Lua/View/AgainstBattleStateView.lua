-- The scoreboard of a battle of two teams. The program's own components fill it.
local AgainstBattleStateView = View.new "AgainstBattleStateView"
AgainstBattleStateView.folder = "Assets/GameAssets/UI/Battle/"

function AgainstBattleStateView:_Init()
    self:on_click("outside", function() self:close() end)
end

return AgainstBattleStateView
