-- Two clients on a dedicated server. Ann's passive skills work for her, and what they do to Bob reaches his client.
local arms, hands, lobby, play = require "lib/arms", require "lib/hands", require "lib/lobby", require "lib/play"
local players, skills, turns = require "lib/players", require "lib/skills", require "lib/turns"
local Profile = require "Profile"

local Vector3 = Engine.Vector3
local ann, bob = turns.of "ann", turns.of "bob"

local BLINK, KNUCKLE_RAP, BELL_RINGER = 60121208, 60121039, 60121040 -- the test lets a rifle's hit set off the last two
local SKYLARK, RIFLE_AMMO, FULL_HEALTH = 10101001, 40100001, 100
local ANNS_PLACE, BOBS_PLACE = Vector3(850, 6, 760), Vector3(850, 6, 764)
local BAR = "ControlPlayerView/BoxBuffer"

local function wait_for_icons(count)
    play.wait_for(count .. " icons", function() return #play.children(BAR) == count end)
end

lobby.wait_until_online()
Profile.set("PassiveSkills", Drive.Player == "ann" and { BLINK, KNUCKLE_RAP, BELL_RINGER } or { BLINK })
lobby.enter "Survival"
local me = players.me()
players.wait_for_state(me, "Alive")
local anns_id, bobs_id = ann(function() return me.NetId end), bob(function() return me.NetId end)
local other = players.get(Drive.Player == "ann" and bobs_id or anns_id)

bob(function()
    wait_for_icons(1)
    players.go(BOBS_PLACE)
    arms.take(SKYLARK)
end)
ann(function()
    wait_for_icons(3)
    players.go(ANNS_PLACE)
    players.wait_for_place(other, BOBS_PLACE)
    arms.take(SKYLARK)
    arms.pick_up(RIFLE_AMMO)
    hands.reload()
    hands.shoot_until("a hit", function() return players.health(other) < FULL_HEALTH end, function() return players.chest(other) end)
    play.wait_for("the stars about his head", function() return skills.shown_on(other.SceneObject, "fx_buff_dazed") end)
    players.wait_for_weapons(other, tostring(SKYLARK))
end)
bob(function()
    wait_for_icons(3)
    play.wait_for("his empty hands", function() return not arms.in_hand() end)
    local forward = me.Actor.playerController.m_FpCamera.Transform.Forward
    play.hold "W"
    play.wait_for("steps backward", function() return Vector3.Dot(me.Transform.Position - BOBS_PLACE, forward) < -0.5 end)
    play.release "W"
    wait_for_icons(1)
end)

local landing = ann(function()
    play.wait_for("the stars to go", function() return not skills.shown_on(other.SceneObject, "fx_buff_dazed") end)
    play.tap "D6"
    play.widget "ControlPlayerView/BuffSkillBtn/Mask"
    play.wait_for("the blink", function() return (me.Transform.Position - ANNS_PLACE):Length() > 5 end)
    play.pass(0.5)
    return { me.Transform.Position.X, me.Transform.Position.Y, me.Transform.Position.Z }
end)
bob(function() players.wait_for_place(other, Vector3(unpack(landing))) end)
ann(function() end)
