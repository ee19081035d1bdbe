-- options: --set ServerConfig.enableParachuting=false --set ServerConfig.aiPlayerCount=12 --set BattleModel.1001.PreBattleTime=1 --set PoisonCircleConfig.1.PoisonSafeTime=900 --set BattleConfig.16.Para=900|60|15|30|80|6|12|4|240|240|240|1|5
-- Every button of the GM panel, three times: with the shipped settings, on somebody else's object, and with enableGM.
local gm, lobby, play, players = require "lib/gm", require "lib/lobby", require "lib/play", require "lib/players"
local things, find = require "lib/things", require("reflection").find

local ServerConst, ConfigsHelper = find "Tavrin.Net.ServerConst", find "Tavrin.Config.ConfigsHelper"
for _, name in ipairs { "Ai.AIDataManager", "Net.ServerConfig" } do find("Tavrin." .. name) end

local PANEL = gm.PANEL

local function only(class) return Drive.FindComponents(find("Tavrin." .. class), false):get_Item(0) end

lobby.wait_until_online()
gm.click_button()
Test.showGmView()
assert(not play.find "GmView" and not ServerConst.Settings.enableGM, "GM is on in the shipped settings.")
GmTools.Allow()
gm.click_button()
play.widget(PANEL .. "scenes")
play.shot "gm-lobby"
play.click(PANEL .. "scenes/SkillTest")
play.click "TestSceneView/bar/back"

play.click "LobbyView/content/modes/Survival/practice"
gm.wait_for_battle()
local bots, circle = only "Ai.SurvivalAIManager", only "World.PoisonCircle"
bots.Enabled = false -- or its own timetable would bring bots, and let them die
gm.open_in_yard()

local function dead_bots()
    local dead = 0
    for _, bot in ipairs(things.near("Character.CharacterNetCore", 1e5)) do dead = dead + (players.health(bot) < 1 and 1 or 0) end
    return dead
end

-- Each button, with what it changes; first those that only a host sees.
local COMMANDS = {
    { "bots/harmless", function() return ConfigsHelper.Instance.CanAIDamagePlayer end },
    { "battle/poison", function() return circle.CloseDamge end },
    { "bots/death", dead_bots },
    { "bots/bot2", function() return bots.DataManager.SparedAICount end },
    unpack(gm.SEEN),
}

local function nothing_changes(why)
    local before = {}
    for i, command in ipairs(COMMANDS) do
        before[i] = command[2]()
        play.click(PANEL .. command[1])
    end
    play.pass(3)
    for i, command in ipairs(COMMANDS) do assert(command[2]() == before[i], command[1] .. " has worked " .. why) end
end

nothing_changes "without enableGM."

-- A bot that nobody simulates is not his to command.
ServerConst.Settings.enableGM = true
local Commands = GMPlayerInteraction
GMPlayerInteraction = { Local = bots.DataManager:GetSparedAI(0).SceneObject:Get(Commands) }
nothing_changes "for a stranger."
GMPlayerInteraction = Commands

play.click(PANEL .. "battle/goods")
gm.see_work(COMMANDS)
play.click(PANEL .. "bots/harmful") -- on his way, where there is no ground below him
play.wait_for("the bots to do harm again", function() return ConfigsHelper.Instance.CanAIDamagePlayer end)
gm.wait_for_landing()

play.click(PANEL .. "client/overdraw")
play.click(PANEL .. "client/network")
assert(GmTools.BattleCamera.Replacement and only("Tools.R7NetworkManagerHUD").showGUI, "The client's own switches do nothing.")
play.shot "gm-overdraw"
