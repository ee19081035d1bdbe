-- options: --set ServerConfig.enableTestCommands=true --set BattleModel.1001.PreBattleTime=6
-- Survival on the real road, with keys and mouse: a whole battle to a win, a second one to a death, and a Training after it.
-- It prints the course of the first battle, by which the tables are tuned, and in a window takes a picture of each turn.
local fight, flight, lobby, play = require "lib/fight", require "lib/flight", require "lib/lobby", require "lib/play"
local players, skills, survivor = require "lib/players", require "lib/skills", require "lib/survivor"
local find = require("reflection").find

local Airdrop, Dragon = find "Tavrin.World.DecorateAirdrop", find "Tavrin.World.BombDragon"

local HUD, RESULT = "ControlPlayerView/", "ResultView/box/"
local BELL_TOWN, FIELD = { 850, 760 }, 50
local SKYLARK = 10101001
local MEETING_METRES, SIGHT_METRES = 60, 350
local DEADLY_WOUNDS, SPARE_ROUNDS_SECONDS, LONGEST_MINUTES = 100, 45, 14

local course, seen, began = {}, {}, nil

local function note(what)
    local seconds = Engine.Time.Now - began
    course[#course + 1] = ("%2d:%02d  %s"):format(seconds / 60, seconds % 60, what)
end

local function note_first(what)
    if seen[what] then return end
    seen[what] = true
    note(what)
    Drive.Shoot(("%02d %s"):format(#course, what))
end

local function start_round()
    local mode = play.wait_for("the mode", survivor.mode)
    play.wait_for("the bots", function() return mode.numPlayers == FIELD end)
    play.shot "00 deck"
    flight.wait_until_on_board()
    began = Engine.Time.Now
    flight.land_at(unpack(BELL_TOWN))
    players.wait_for_state(players.me(), "Alive")
    return players.me(), mode
end

local function figure(name)
    return tonumber(play.text(RESULT .. "figures/" .. name .. "/value"))
end

lobby.enter "Survival"
local me, mode = start_round()
note_first "landed"
skills.wait_until_ready()
play.tap "Q"
play.widget(skills.BUTTON .. "/Mask")
play.tap "M"
play.shot "01 map"
play.tap "M"

-- He plays for himself, but must win whatever the seed: so he has health in reserve, and is not left without a shot for long.
me.CharDataOwner:Cmd_testChangeHpMax()
play.wait_for("his reserve", function() return me.CharData.extraHealth > 0 end)
local living, met, armed_at = FIELD, {}, Engine.Time.Now
local function watch_over()
    if survivor.wounds() >= DEADLY_WOUNDS then
        if seen.armed then note "would have died" end
        me.CharDataOwner:Cmd_testChangeHp(math.floor(survivor.wounds()))
    end
    if survivor.is_armed() then
        armed_at = Engine.Time.Now
        note_first "armed"
    elseif Engine.Time.Now - armed_at > SPARE_ROUNDS_SECONDS then
        armed_at = Engine.Time.Now
        note "is given something to shoot with"
        local gun = survivor.gun()
        me.SyncNetComp:TestCreateItem(gun and gun:GetAmmoId() or SKYLARK)
    end
    for _, enemy in ipairs(survivor.enemies()) do
        if not met[enemy.NetId] and fight.is_alive(enemy) and fight.metres_to(enemy) < MEETING_METRES then
            met[enemy.NetId] = true
            note(("meets %s: %s against %s"):format(enemy.CharData.curName, players.weapons(me), players.weapons(enemy)))
            Drive.Shoot(("%02d meeting"):format(#course))
        end
    end
    local airdrop, dragon = survivor.all(Airdrop)[1], survivor.all(Dragon)[1]
    if airdrop then note_first "airdrop" end
    if airdrop and fight.metres_to(airdrop) < SIGHT_METRES then note_first "airdrop in sight" end
    if dragon and dragon.isBombing then note_first "dragon" end
    if dragon and dragon.isBombing and fight.metres_to(dragon) < SIGHT_METRES then note_first "dragon in sight" end
    if play.find "EarlyResultView" then
        note_first "refuses the early result"
        play.tap "N"
    end
    assert(mode.survivalCount <= living, "the dead have risen")
    living = mode.survivalCount
end

for minute = 1, LONGEST_MINUTES do
    survivor.play_until("minute " .. minute, function() return mode.battleHasEnd or Engine.Time.Now - began > minute * 60 end, watch_over)
    note(("%d alive, %d kills, health %d"):format(mode.survivalCount, me.CharDataOwner.KillNum, DEADLY_WOUNDS - survivor.wounds()))
    if mode.battleHasEnd then break end
end
play.tell("the course of the battle\n" .. table.concat(course, "\n"))
assert(mode.battleHasEnd, "the battle has not ended")
for _, what in ipairs { "armed", "airdrop", "dragon" } do assert(seen[what], "he has missed: " .. what) end

local kills = me.CharDataOwner.KillNum
play.widget "VictoryView"
play.pass(1)
play.shot "90 victory"
play.wait_for_text(RESULT .. "title", "You won!")
assert(kills > 0 and figure "kills" == kills and figure "damage" > 0)
play.shot "91 result"

-- The second round: he walks up to the first enemy with empty hands.
play.click(RESULT .. "again")
lobby.wait_for_battle()
me, mode = start_round()
play.wait_for("his death", function() return me.Actor.Died end, function()
    local enemy = fight.nearest(survivor.enemies(), fight.is_alive)
    if enemy then fight.run_toward(enemy.Transform.Position) end
end)
fight.rest()
local place = play.wait_for("the count", function() return mode.battleHasEnd and mode.survivalCount + 1 end)
play.widget "GazeKillerView"
play.pass(3)
play.shot "92 kill-cam"
play.wait_for_text(RESULT .. "title", "Place " .. place)
play.shot "93 defeat"
play.click(RESULT .. "back")

lobby.enter "Training"
assert(require("Profile").get().Rounds == 2 and not play.find(HUD .. "PeopleInfoBox"))
