-- Ann, Bob and Cy are a squad, and meet chickens and one bot. Whoever simulates the bot dies and watches, a second dies and leaves, and
-- at last the first leaves too: chickens and bot move and fight near the third all along.
local arms, lobby, play, players = require "lib/arms", require "lib/lobby", require "lib/play", require "lib/players"
local things, turns = require "lib/things", require "lib/turns"
local Battle = require "Battle"

local SQUAD, AUTO_PICKUP, SKYLARK, DEADLY, CHICKENS, NEAR_METRES = 11, 601, 10101001, -1000, 3, 50
local CHICKEN_RUN = Engine.Vector3(884, 6.5, 1026)

-- He steps up to it, since a house may stand between them.
local function wait_to_be_hit_by(bot)
    players.go(bot.Transform.Position + Engine.Vector3(0, 0.3, 0))
    local me = players.me()
    local before = players.health(me)
    play.wait_for("the bot to hit", function() return players.health(me) < before end)
end

local function wait_to_see_chickens_walk()
    players.go(CHICKEN_RUN)
    for _, chicken in ipairs(things.wait_for("Ai.Animal", 100, CHICKENS)) do
        local start = chicken.Transform.Position
        play.wait_for("a chicken to walk", function() return (chicken.Transform.Position - start):Length() > 1 end)
    end
end

local function die()
    local me = players.me()
    play.wait_for("to be a spectator", function() return play.find "WatchBattleView" end, function()
        if not me.Actor.Died then me.CharDataOwner:Cmd_testChangeHp(DEADLY) end
        play.pass(0.5)
    end)
end

local function leave()
    Battle.leave()
    play.widget "LobbyView"
end

lobby.wait_until_online()
-- A friend would take the gun that is made for Ann.
require("Settings").set(AUTO_PICKUP, 0)
Battle.play(Configs.BattleModel[Battle.SURVIVAL], SQUAD, "friends")
lobby.wait_for_battle()
lobby.wait_for_end_of_warm_up()
players.wait_for_state(players.me(), "Alive")

-- Enemies come to who has a gun.
players.go(CHICKEN_RUN)
turns.of "ann"(function() arms.take(SKYLARK) end)
local bot = players.wait_for_bot("an armed bot", function(bot) return players.weapons(bot):find "*" end)
local function simulates() return bot.HasAuthority end
local owners, others = {}, {}
for _, name in ipairs { "ann", "bob", "cy" } do
    local list = turns.of(name)(simulates) and owners or others
    list[#list + 1] = turns.of(name)
end
assert(#owners == 1, "the bot has no owner, or two")
local owner, leaver, heir = owners[1], others[1], others[2]
owner(function() bot.SyncNetComp:ClientTeleport(CHICKEN_RUN) end)
bot = players.wait_for_bot("the bot to come along", function(bot) return (bot.Transform.Position - CHICKEN_RUN):Length() < NEAR_METRES end)

owner(die)
leaver(function()
    die()
    leave()
end)
heir(function()
    wait_to_see_chickens_walk()
    wait_to_be_hit_by(bot)
    assert(not simulates(), "a death has moved the bot")
end)

owner(leave)
heir(function()
    play.wait_for("the bot to be handed over", function() return bot.Actor.IsLocalAI end)
    wait_to_see_chickens_walk()
    wait_to_be_hit_by(bot)
end)
