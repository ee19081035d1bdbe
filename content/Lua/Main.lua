-- Where the scripts begin: the program calls Main.Start once, and the other functions when something happens to it.
local frame, log = require "frame", require "log"
local Settings = require "Settings"
require "Player"
require "Friends"
require "Invitations"
require "SaveNotice"
local Battle, Online, Team = require "Battle", require "Online", require "Team"
require "Test"

Main = {}

local LOGOS_STAY, LOGOS_FADE = 0.9, 0.8 -- seconds
local LOGIN_PATIENCE = 3 -- real seconds
local DAMAGED_TEXT, CRASHED_TEXT, CUT_OFF_TEXT = 6045, 6046, 6047
local find = require("reflection").find
local BugReportor, StartErrors = find "Tavrin.Social.BugReportor", find "Tavrin.Content.StartErrors"

-- It would be gone before the start screen is.
local function tell_of_cut_off()
    ViewHelper.wait_for_start()
    ViewHelper.showFlowMsg((Texts.get(CUT_OFF_TEXT):gsub("{0}", function() return BugReportor.CutOffFolder end)))
end

local function open_lobby()
    Task.wait(0) -- a frame, in which the program ends its own start
    Settings.load_language()
    Settings.push_all()
    gGame.player.introduce()
    Online.connect()
    Task.wait(LOGOS_STAY)
    if not ViewHelper.showView(ViewType.LobbyView, LOGOS_FADE) then error { told = ViewHelper.cannot_load(ViewType.LobbyView) } end
    GameMain.instance:OnGameStart()
    GameMain.instance:OnEnterLobby()
    Team.watch()
    local report = BugReportor.LastReport
    if report ~= "" then ViewHelper.showMessageView((Texts.get(CRASHED_TEXT):gsub("{0}", function() return report end))) end
    if BugReportor.CutOffFolder ~= "" then Task.run(tell_of_cut_off) end
    if ShippedPacks.Damaged ~= "" then ViewHelper.showMessageView((Texts.get(DAMAGED_TEXT):gsub("{0}", ShippedPacks.Damaged))) end
end

function Main.Start()
    EventCenter.fire("LUA_MGR_INIT_COMPLETE", true)
    frame.each(function()
        ScreenResizeHelper.Update()
        if Engine.Input.WasPressed(Engine.EKey.F11) then Settings.switch_full_screen() end
    end)
    Task.run(function()
        local works, why = xpcall(open_lobby, debug.traceback)
        if works then return end
        local told = type(why) == "table" and why.told
        log.error(told or why)
        EventCenter.fireForLua("ON_GAME_INIT_ERROR", told or StartErrors.BrokenScripts) -- the start screen shows it
    end)
end

-- For "./play host".
function Main.train()
    Task.run(function()
        local deadline = Engine.Time.Wall + LOGIN_PATIENCE
        -- At least a frame, in which the lobby ends its own start. Only its server tells the battle what the player wears.
        repeat Task.wait(0) until Online.is_connected or Engine.Time.Wall > deadline
        Battle.host(Configs.BattleModel[Battle.TRAINING])
    end)
end

function Main.onApplicationQuit()
    Online.disconnect()
end

-- A phone that sleeps loses the link unseen.
function Main.onScreenLocked()
    Online.disconnect()
end

function Main.onScrreenUnlocked()
    Online.connect()
end

return Main
