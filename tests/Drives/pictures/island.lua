-- options: --set ServerConfig.enableTestCommands=true --set ServerConfig.enableParachuting=false --set ServerConfig.enableAI=false --set ServerConfig.aiPlayerCount=0 --set BattleModel.1001.PreBattleTime=1 --set PoisonCircleConfig.1.PoisonSafeTime=1800
-- Pictures of the open island without the HUD, always from the same spots, to lay those of before and after a change side by side.
-- DRIVE_PLACES="wheat shore" takes only these.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local find = require("reflection").find

local Vector3 = Engine.Vector3
local Physics = find "Tavrin.Engine.Physics"
for _, name in ipairs { "Engine.RayHit", "Settings.PickupSetting" } do find("Tavrin." .. name) end

local SOLID = 2 ^ 0 + 2 ^ 21
local EYE_METRES, FAR_METRES, REST_SECONDS = 1.6, 200, 0.8

-- Where he stands, how he looks (degrees from north, and up), and from what height the floor is looked for.
local SPOTS = {
    { "town-and-hill", 905, 700, -52, 4 },
    { "summit-south", 560, 922, 190, -4 },
    { "summit-east", 634, 970, 100, -5 },
    { "summit", 560, 962, 10, -2 },
    { "west-beach", 190, 860, 250, 0 },
    { "east-beach", 1300, 700, 60, 0 },
    { "shallows", 480, 330, 200, 0 },
    { "pier", 800, 372, 200, 3, 1 },
    { "quay", 776, 420, 175, 0 },
    { "harbour", 740, 470, 140, 0 },
    { "mill", 500, 530, 340, 2 },
    { "mill-yard", 470, 600, 110, 2 },
    { "lavender", 1040, 680, 20, 0 },
    { "wheat", 944, 882, 215, 0 },
    { "in-wheat", 934, 866, 300, -4 },
    { "in-lavender", 1031, 707, 60, -4 },
    { "sunflowers", 985, 570, 320, 0 },
    { "cabbages", 820, 890, 190, 0 },
    { "hay", 1236, 660, 10, 0 },
    { "in-hay", 1240, 676, 10, -3 },
    { "trees", 960, 790, 250, 2 },
    { "boulders", 700, 900, 300, 2 },
    { "river", 783, 634, 130, 0 },
    { "lighthouse", 1320, 1180, 85, 4 },
    { "wood", 390, 836, 45, 2 },
    { "coast-north", 640, 1180, 20, 0 },
    { "deep-view", 985, 812, 285, 2 },
}

local wanted = Drive.Argument "places"

lobby.practise_on_island()
play.widget("ControlPlayerView"):Get(Engine.CanvasGroup).Alpha = 0
find("Tavrin.Settings.GameSettings").Instance.PickupSetting.AutoPickupOn = false -- or he would look otherwise each time
for _, spot in ipairs(SPOTS) do
    local name, x, z, yaw, pitch, from = unpack(spot)
    if not wanted or (" " .. wanted .. " "):find(" " .. name .. " ", 1, true) then
        local _, floor = Physics.Raycast(Vector3(x, from or 200, z), Vector3(0, -1, 0), 400, SOLID, false)
        players.me().CharDataOwner:SetCurrentHealth(100)
        players.go(floor.Point + Vector3(0, 0.05, 0))
        local turn, rise = math.rad(yaw), math.tan(math.rad(pitch))
        local way = Vector3(math.sin(turn), rise, math.cos(turn)) * FAR_METRES
        players.look_at(players.me().Transform.Position + Vector3(0, EYE_METRES, 0) + way)
        play.pass(REST_SECONDS)
        play.shot(name)
    end
end
