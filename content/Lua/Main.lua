-- Where the scripts begin: the program calls Main.Start once, and the other functions when something happens to it.
local frame, log = require "frame", require "log"
local Settings = require "Settings"
require "Player"
local Online = require "Online"
require "Battle"

Main = {}

local LOGOS = 0.8 -- seconds in which they fade

local function open_lobby()
    Settings.load_language()
    Settings.push_all()
    GameMain.instance:OnGameStart()
    ViewHelper.showView(ViewType.LobbyView, LOGOS)
    GameMain.instance:OnEnterLobby()
    Online.connect()
end

function Main.Start()
    EventCenter.fire("LUA_MGR_INIT_COMPLETE", true)

    -- One frame later: the program is in the middle of its own start.
    local function begin()
        frame.stop(begin)
        local works, why = xpcall(open_lobby, debug.traceback)
        if works then return end
        log.error(why)
        EventCenter.fireForLua("ON_GAME_INIT_ERROR", why) -- the start screen shows it
    end
    frame.each(begin)
end

return Main
