-- Ann, and Bob over a bad line, do the same things twice, and die. Cy only watches, and notes what he sees and hears of them:
-- it must be what they did, no more and no less.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"
local players, turns, witness = require "lib/players", require "lib/turns", require "lib/witness"
local Battle, find = require "Battle", require("reflection").find

local NetworkClient, Vector3 = find "Tavrin.Network.NetworkClient", Engine.Vector3
find "Tavrin.Network.Connection"
local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"

local AUTO_PICKUP, SOLO, WAVE = 601, 9, 80101001
local SKYLARK, BAT, RIFLE_AMMO = 10101001, 10301002, 40100001
local PLACES = { ann = Vector3(850, 6, 764), bob = Vector3(858, 6, 764), cy = Vector3(854, 6, 752) }
local RIFLE, BAT_IN_HAND, BOTH_AWAY = "10101001* 10301002", "10101001 10301002*", "10101001 10301002"
local DEADLY, SECONDS_AWAY = -1000, 2

local join = Battle.join
function Battle.join(battle)
    Task.run(function()
        if Drive.Player == "bob" then
            play.tell("is sent to port " .. battle.Port)
            battle.Port = tonumber(play.wait_for("the line", function() return Drive.ReadNote "line of bob" end))
        end
        join(battle)
    end)
end

local function hold(seconds, ...)
    for _, key in ipairs { ... } do play.hold(key) end
    play.pass(seconds)
    for _, key in ipairs { ... } do play.release(key) end
    play.pass(0.8)
end

local function tap(key, seconds)
    play.tap(key)
    play.pass(seconds)
end

local function move_about()
    hold(1, "S")
    hold(1, "W", "LeftShift")
    tap("Space", 1.5)
    tap("Space", 0.3)
    tap("Space", 1.8)
    tap("C", 1)
    hold(1, "W")
    tap("Z", 1.5)
    hold(1.2, "S")
    tap("Z", 1.5)
end

local function use_hands()
    for _ = 1, 3 do tap("MouseLeft", 0.4) end
    tap("R", 2.5)
    tap("G", 1.2)
    tap("MouseLeft", 1)
    tap("D1", 1.2)
    tap("Q", 1.5)
    players.me().SyncNetComp:Cmd_DisplayAction(WAVE)
    play.pass(3.5)
end

local function lose_the_line()
    play.hold "LeftShift"
    play.hold "W"
    play.pass(1)
    local old_hud, id = play.widget "ControlPlayerView", players.me().NetId
    NetworkClient.Connection:Disconnect()
    play.release "W"
    play.release "LeftShift"
    play.pass(SECONDS_AWAY)
    play.click "MessageView/box/buttons/confirm"
    play.wait_for("a new HUD", function() return old_hud.IsDestroyed end)
    play.wait_for("the own figure", function() return players.me() and players.me().IsLocalPlayer and players.me().NetId == id end)
    lobby.wait_for_battle()
    play.pass(1)
end

local function die_in_the_air()
    tap("Space", 0.3)
    tap("Space", 0.3)
    players.me().CharDataOwner:Cmd_testChangeHp(DEADLY)
    play.pass(1.2)
end

local function die_lying()
    tap("Z", 1.5)
    players.me().CharDataOwner:Cmd_testChangeHp(DEADLY)
    play.pass(1.2)
end

play.expect_errors "连接被断开了"
lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
require("Profile").set("PassiveSkills", {})
Battle.play(Configs.BattleModel[Battle.SURVIVAL], SOLO, "")
lobby.wait_for_battle()
lobby.wait_for_end_of_warm_up()

local function arrive()
    players.wait_for_state(players.me(), "Alive")
    players.go(PLACES[Drive.Player])
    if Drive.Player ~= "cy" then
        arms.take(SKYLARK)
        for _, id in ipairs { BAT, RIFLE_AMMO, RIFLE_AMMO } do arms.pick_up(id) end
        tap("R", 3)
    end
    return players.me().NetId
end
local ids = { ann = ann(arrive), bob = bob(arrive), cy = cy(arrive) }

-- All who are named do it at the same time, since Cy has eyes for both.
local function watch(names, deed, expected)
    local notes = {}
    for _, who in ipairs(names) do notes[who] = Drive.Player == "cy" and witness.watch(ids[who]) end
    cy(function() play.pass(0.5) end)
    for _, who in ipairs(names) do
        if Drive.Player == who then deed() end
    end
    for _, who in ipairs(names) do turns.of(who)(function() end) end
    cy(function()
        play.pass(0.5)
        local wrong = {}
        for who, stop in pairs(notes) do
            local saw = stop()
            for name, value in pairs(expected) do
                if saw[name] ~= value then wrong[#wrong + 1] = ("%s %s: %s\nnot: %s"):format(who, name, saw[name], value) end
            end
        end
        assert(#wrong == 0, table.concat(wrong, "\n"))
    end)
end

local BOTH = { "ann", "bob" }
for _ = 1, 2 do
    watch(BOTH, move_about, {
        does = "stands, walks, stands, runs, stands, jumps, stands, jumps, stands, crouches, sneaks, crouches, lies, crawls, lies, stands",
        holds = RIFLE, sounds = "land 2, steps",
    })
    watch(BOTH, use_hands, {
        does = "stands, shows off, stands", holds = table.concat({ RIFLE, BAT_IN_HAND, RIFLE, BOTH_AWAY, RIFLE }, ", "),
        sounds = "Wave 1, fire_rifle 3, magazine_in 1, magazine_out 1, sprint 1, swing_bat 1",
    })
    watch(BOTH, lose_the_line, { does = "stands, runs, stands", holds = RIFLE, sounds = "steps" })
end
watch({ "ann" }, die_in_the_air, { does = "stands, jumps, is dead", sounds = "", ends = "on the ground" })
watch({ "bob" }, die_lying, { does = "stands, lies, is dead", sounds = "" })
