-- Ann and Bob are a duo, and meet one bot. Whoever simulates it dies, watches, and leaves; the bot fights the other all along.
local lobby, play, players, turns = require "lib/lobby", require "lib/play", require "lib/players", require "lib/turns"
local Battle = require "Battle"

local DUO, DEADLY = 10, -1000

-- He steps up to it, since a house may stand between them.
local function wait_to_be_hit_by(bot)
    players.go(bot.Transform.Position + Engine.Vector3(0, 0.3, 0))
    local me = players.me()
    local before = players.health(me)
    play.wait_for("the bot to hit", function() return players.health(me) < before end)
end

lobby.wait_until_online()
Battle.play(Configs.BattleModel[Battle.SURVIVAL], DUO, "friends")
lobby.wait_for_battle()
lobby.wait_for_end_of_warm_up()
players.wait_for_state(players.me(), "Alive")

local bot = players.wait_for_bot("an armed bot", function(bot) return players.weapons(bot):find "*" end)
local function simulates() return bot.HasAuthority end
local ann_does, bob_does = turns.of "ann" (simulates), turns.of "bob" (simulates)
assert(ann_does ~= bob_does, "the bot has no owner, or two")
local owner, heir = turns.of(ann_does and "ann" or "bob"), turns.of(ann_does and "bob" or "ann")

owner(function()
    local me = players.me()
    play.wait_for("to be a spectator", function() return play.find "WatchBattleView" end, function()
        if not me.Actor.Died then me.CharDataOwner:Cmd_testChangeHp(DEADLY) end
        play.pass(0.5)
    end)
end)

heir(function()
    wait_to_be_hit_by(bot)
    assert(not simulates(), "a death has moved the bot")
end)

owner(function()
    Battle.leave()
    play.widget "LobbyView"
end)

heir(function()
    play.wait_for("the bot to be handed over", function() return bot.Actor.IsLocalAI end)
    wait_to_be_hit_by(bot)
end)
