-- The screens around a battle.
local play = require "lib/play"

local lobby = {}

local ONLINE = 2013

function lobby.wait_until_online()
    play.wait_for_text("LobbyView/content/player/state", Texts.get(ONLINE))
end

function lobby.wait_for_battle()
    play.widget "ControlPlayerView"
    play.gone "LoadingView"
end

-- Clicks a mode's card, and waits until the player stands in its battle.
function lobby.enter(mode)
    lobby.wait_until_online()
    play.click("LobbyView/content/modes/" .. mode .. "/play")
    lobby.wait_for_battle()
end

-- Waits for the message box with this row of the texts, and agrees.
function lobby.confirm(text)
    play.wait_for_text("MessageView/box/text", Texts.get(text))
    play.click "MessageView/box/buttons/confirm"
end

return lobby
