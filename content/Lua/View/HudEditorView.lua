-- The editor of the HUD's layout, in the lobby and in a battle. CustomBaseSetting does the work.
local CustomBaseSetting = require("reflection").find "Tavrin.Ui.CustomBaseSetting"

local HudEditorView = View.new "HudEditorView"

local SAVED_TEXT, DROP_QUESTION_TEXT = 6879, 6926

function HudEditorView:_Init()
    self:on_click("Panel/recUpMid/btnExit", function() self:leave() end, AudioConst.Close)
    self:listen("KEEP_CUSTOM_SETTING_TO_LUA", function() ViewHelper.showFlowMsg(Texts.get(SAVED_TEXT)) end)
    self:listen("CLIENT_BATTLE_OVER", function() self:close() end) -- or it would hide who has won
end

function HudEditorView:leave()
    local editor = self.gameObject:Get(CustomBaseSetting)
    if not editor.HasChanges then return self:close() end
    ViewHelper.showMessageView(DROP_QUESTION_TEXT, function()
        editor:DropChanges()
        self:close()
    end, function() end)
end

-- What closes it unasked, as the end of a battle does, keeps the changes.
function HudEditorView:_OnDisable()
    EventCenter.fireForLua "KEEP_CUSTOM_SETTING"
end

return HudEditorView
