-- When few are left: the offer to take one's result now. It comes in the middle of a fight, so it takes no keys but its own.
local EarlyResultView = View.new "EarlyResultView"
EarlyResultView.folder = "Assets/GameAssets/UI/Battle/"

local SECONDS = 10

function EarlyResultView:_Init()
    self:let_fight_end()
    self:on_click("btnCancel", function() self:close() end)
    self:on_click("btnAgree", function()
        self:close()
        EventCenter.fireForLua "Advance_BattleSettle_L2CS"
    end)
    self:listen("CLIENT_BATTLE_OVER", function() self:close() end)
    local bar = self:at("time"):Get(Engine.Image)
    Engine.Tweens.Value(0, 1, SECONDS, function(part)
        bar.Fill = 1 - part
        if part == 1 then self:close() end
    end, bar):SetEase(Engine.EEase.Linear)
end

return EarlyResultView
