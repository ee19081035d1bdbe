-- options: --set ServerConfig.enableTestCommands=true --set BattleModel.1001.PreBattleTime=6
-- Five battles of Survival in one process. It prints what the client holds after each, back in the lobby.
local flight, lobby, play = require "lib/flight", require "lib/lobby", require "lib/play"
local players, survivor = require "lib/players", require "lib/survivor"
local Battle = require "Battle"

local BATTLES, FIGHT_SECONDS, MEGABYTE = 5, 30, 1024 * 1024
local SKYLARK, RIFLE_AMMO = 10101001, 40100001
local TIDY_FRAMES = 700 -- the window looks for meshes and textures that nobody holds every 600

local function play_a_battle()
    lobby.enter "Survival"
    flight.arrive_at(850, 6.2, 752)
    local me = players.me()
    players.wait_for_state(me, "Alive")
    me.CharDataOwner:Cmd_testChangeHpMax()
    for _, id in ipairs { SKYLARK, RIFLE_AMMO, RIFLE_AMMO } do me.SyncNetComp:TestCreateItem(id) end
    local over = Engine.Time.Now + FIGHT_SECONDS
    survivor.play_until("the fight to be over", function() return Engine.Time.Now > over end)
    Battle.quit()
    play.click "ResultView/box/back"
end

-- Scripts and game hold each other's objects, so it takes some rounds until both have let go.
local function collect()
    for _ = 1, 3 do
        collectgarbage()
        play.frames(2)
        Meters.CountLiveBytes()
    end
end

local lines = { "memory, MB", "after battle   objects   scripts   process" }
for battle = 1, BATTLES do
    play_a_battle()
    collect()
    play.frames(TIDY_FRAMES)
    lines[#lines + 1] = ("%12d %9.1f %9.1f %9.0f"):format(battle, Meters.CountLiveBytes() / MEGABYTE, collectgarbage "count" / 1024, Meters.ResidentBytes / MEGABYTE)
end
play.tell(table.concat(lines, "\n"))
