-- Ann's client is killed while she aims her shoes. Bob sees them go, and sees her throw when she is back.
local lobby, play = require "lib/lobby", require "lib/play"
local players, skills, turns = require "lib/players", require "lib/skills", require "lib/turns"

local RETURN_QUESTION = 6001
local PLACES = { ann = Engine.Vector3(850, 6.2, 760), bob = Engine.Vector3(858, 6.2, 760) }

if Drive.Player == "ann" and Drive.ReadNote "aimed" then
    lobby.confirm(RETURN_QUESTION)
    lobby.wait_for_battle()
    -- Just back, she may not stand on the ground yet, and the key is refused in the air. So she throws until it works.
    play.wait_for("her poison", function() return skills.entity() and skills.shown_on(skills.entity(), "shoes_poison") end, function()
        play.tap "Q"
        play.pass(0.5)
    end)
    play.wait_for("Bob to see the poison", function() return Drive.ReadNote "seen" end)
    return
end

lobby.wait_until_online()
skills.choose(skills.SHOES)
lobby.enter "Survival"
local me = players.me()
players.wait_for_state(me, "Alive")
players.go(PLACES[Drive.Player])
local ann = players.get(turns.of "ann"(function() return me.NetId end))
turns.of "bob"(function() players.wait_for_place(ann, PLACES.ann) end)

if Drive.Player == "ann" then
    play.wait_for("the ground", function() return me.Actor.IsGrounded end)
    skills.wait_until_ready()
    -- She may have been moved off the ground again by then, and the key is refused in the air.
    play.wait_for("the end", function() end, function()
        if skills.shown_on(me.SceneObject, "Shoes") then return end
        play.release "Q"
        play.frames()
        play.hold "Q"
        play.pass(1)
    end)
end

play.wait_for("the shoes in her hand", function() return skills.shown_on(ann.SceneObject, "Shoes") end)
Drive.WriteNote("aimed", "yes")
play.tell "she aims"
skills.wait_until_nothing_is_left()
play.tell "nothing is left"
skills.wait_for_effect "shoes_poison"
Drive.WriteNote("seen", "yes")
