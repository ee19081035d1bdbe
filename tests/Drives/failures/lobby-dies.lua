-- The game's own lobby is killed twice. Once it comes back; then there is still Training.
local lobby, play = require "lib/lobby", require "lib/play"

local OFFLINE, NO_LOBBY = 2012, 6000

play.expect_errors "socket异常"
for _, which in ipairs { "first", "second" } do
    lobby.wait_until_online()
    local port = LobbyAccess.Port
    play.tell("online in the " .. which .. " lobby")
    play.wait_for("the lobby's end", function() return LobbyAccess.Port ~= port end)
end
play.wait_for_text("LobbyView/content/player/state", Texts.get(OFFLINE))
play.click "LobbyView/content/modes/Survival/play"
lobby.confirm(NO_LOBBY)
play.click "LobbyView/content/modes/Training/play"
lobby.wait_for_battle()
