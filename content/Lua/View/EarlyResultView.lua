-- When few are left: the offer to take one's result now. It comes in the middle of a fight, so it takes no keys but its own.
local frame = require "frame"
local Dialog = require("reflection").find "Tavrin.Ui.Dialog"

local EarlyResultView = View.new "EarlyResultView"
EarlyResultView.folder = "Assets/GameAssets/UI/Battle/"

local SECONDS = 10
local HIDDEN, SHOWN = Engine.Vector3(0, 0, 1), Engine.Vector3(1, 1, 1)

function EarlyResultView:_Init()
    self:let_fight_end()
    self:on_click("btnCancel", function() self:close() end)
    self:on_click("btnAgree", function()
        self:close()
        EventCenter.fireForLua "Advance_BattleSettle_L2CS"
    end)
    self:listen("CLIENT_BATTLE_OVER", function() self:close() end)
    -- Not over the bag, the map or the chat, which have the keys: it waits until he is back.
    local bar, left = self:at("time"):Get(Engine.Image), SECONDS
    self.tick = frame.each(function(_, seconds)
        local waits = Dialog.Newest ~= nil
        self.rectTransform.LocalScale = waits and HIDDEN or SHOWN
        if waits then return end
        left = left - seconds
        bar.Fill = left / SECONDS
        if left <= 0 then self:close() end
    end)
end

function EarlyResultView:_OnDestroy()
    frame.stop(self.tick)
    View._OnDestroy(self)
end

return EarlyResultView
