-- The editor of the HUD's layout, in the lobby and in a battle. CustomBaseSetting does the work.
local HudEditorView = View.new "HudEditorView"

local SAVED_TEXT = 6879

function HudEditorView:_Init()
    self:on_click("Panel/recUpMid/btnExit", function() self:close() end, AudioConst.Close)
    self:listen("KEEP_CUSTOM_SETTING_TO_LUA", function() ViewHelper.showFlowMsg(Texts.get(SAVED_TEXT)) end)
    self:listen("CLIENT_BATTLE_OVER", function() self:close() end) -- or it would hide who has won
end

-- Closing always keeps, also when the end of a battle does it.
function HudEditorView:_OnDisable()
    EventCenter.fireForLua "KEEP_CUSTOM_SETTING"
end

return HudEditorView
