-- Tells the player in the lobby what has happened to his saved settings.
local FAULT = Engine.EStoreFault
local RESTORED_TEXT, LOST_TEXT, UNSAVED_TEXT = 6041, 6042, 6043
local texts = { [FAULT.Restored] = RESTORED_TEXT, [FAULT.Lost] = LOST_TEXT, [FAULT.Unsaved] = UNSAVED_TEXT }

require("frame").each(function()
    if not ViewHelper.getShowViewObj(ViewType.LobbyView) then return end
    local text = texts[Engine.DeviceStore.TakeFault()]
    if text then ViewHelper.showMessageView(text) end
end)
