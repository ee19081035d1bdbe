-- Two clients on a dedicated server: each sees what the other does, and the server judges their shots.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"
local players, range, turns = require "lib/players", require "lib/range", require "lib/turns"
local find = require("reflection").find

local Vector3, BattleHelper = Engine.Vector3, find "Tavrin.Battle.BattleHelper"
find "Tavrin.Network.NetworkIdentity"
local ann, bob = turns.of "ann", turns.of "bob"

local AUTO_PICKUP = 601
local SKYLARK, SPARROW, BOW, FRAG, RIFLE_AMMO, ARROWS = 10101001, 10201001, 10107002, 10401001, 40100001, 40100006
local FULL_HEALTH, HEAD_SHOT, ARROW = 100, 48, 95
local ANNS_PLACE, BOBS_PLACE = Vector3(850, 6, 760), Vector3(850, 6, 768)
local SPRINT = { "LeftShift", "W", "D" }

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
lobby.enter "Survival"
local me = players.me()
players.wait_for_state(me, "Alive")
local anns_id, bobs_id = ann(function() return me.NetId end), bob(function() return me.NetId end)
local other = players.get(Drive.Player == "ann" and bobs_id or anns_id)

-- Both are healed, and look at each other from their places.
local function face_off()
    me.CharDataOwner:Cmd_testChangeHp(FULL_HEALTH)
    ann(function() players.go(ANNS_PLACE) end)
    bob(function() players.go(BOBS_PLACE) end)
    players.wait_for_health(other, FULL_HEALTH)
    players.wait_for_place(other, Drive.Player == "ann" and BOBS_PLACE or ANNS_PLACE)
    players.look_at(players.chest(other))
    ann(function() end)
    bob(function() end)
end

local function load(ammo)
    arms.pick_up(ammo)
    play.wait_for("the weapon to be loaded", function() return arms.in_hand().CurAmmo > 0 end, function() play.tap "R" end)
    players.wait_for_state(me, "Alive", "Normal")
end

-- Follows the other's head with the crosshair, shoots until he is hit, and gives what that took of his health.
-- She aims at where she sees him. That he is further on by then is for the server to make up for.
local function shoot_at_head()
    local PAUSE, MOUSE_LAG_FRAMES = 1.5, 1.3
    local health, last_seen, next_shot = players.health(other), players.head(other), Engine.Time.Now + PAUSE
    local rounds = arms.in_hand().CurAmmo
    play.wait_for("a hit", function() return players.health(other) < health end, function()
        local head = players.head(other)
        players.steer(head + (head - last_seen) * MOUSE_LAG_FRAMES)
        last_seen = head
        local fires = Engine.Time.Now > next_shot
        if fires then next_shot = Engine.Time.Now + PAUSE end
        Engine.Input.FeedKey(Engine.EKey.MouseLeft, fires)
        local left = arms.in_hand().CurAmmo
        assert(left >= rounds or Engine.Time.Now - me.SyncNetComp.LastShotTime < PAUSE / 2, "the shooter has not heard his own shot yet")
        rounds = left
    end)
    play.release "MouseLeft"
    return health - players.health(other)
end

-- A sprint forward and to the right goes around her when he looks half to her right.
-- Slow frames carry him outwards, and from ten metres on a shot takes less: the farther he is, the more he turns to her.
local function circle_around_her()
    local here = me.Transform.Position
    local to_her = ANNS_PLACE - here
    local pull = (to_her:Length() / (BOBS_PLACE - ANNS_PLACE):Length()) ^ 3
    players.steer(here + (to_her * pull + Vector3(to_her.Z, 0, -to_her.X)) * 10)
end

-- What he picks up, she sees on him.
face_off()
bob(function()
    arms.take(SKYLARK)
    arms.pick_up(SPARROW)
end)
ann(function()
    players.wait_for_weapons(other, SKYLARK .. "* " .. SPARROW)
    arms.take(SKYLARK)
    load(RIFLE_AMMO)
end)

-- A head shot is one, however he stands or moves.
for _, case in ipairs {
    { "Move_Idle" },
    { "Squat_Idle", pose = "C" },
    { "Prone_Idle", pose = "Z" },
    { "Run1", keys = SPRINT },
    { "Run1", keys = SPRINT, through_sights = true },
} do
    bob(function()
        if case.pose then players.change_pose(case.pose) end
        for _, key in ipairs(case.keys or {}) do play.hold(key) end
    end)
    ann(function()
        players.wait_for_animation(other, case[1])
        if case.through_sights then play.hold "MouseRight" end
        local damage = shoot_at_head()
        play.shot(case[1])
        play.release "MouseRight"
        assert(damage == HEAD_SHOT, case[1] .. ": a shot at the head took " .. damage)
    end, case.keys and circle_around_her)
    bob(function()
        players.wait_for_health(me, FULL_HEALTH - HEAD_SHOT)
        for _, key in ipairs(case.keys or {}) do play.release(key) end
        if case.pose then players.change_pose(case.pose) end
    end)
    face_off()
end

-- What he drops, she finds where he stood.
local gun = bob(function()
    local weapon = arms.in_hand()
    me.SyncNetComp:Cmd_DropEquipment(weapon.EqpItemType, weapon.NetId)
    return weapon.NetId
end)
ann(function()
    players.wait_for_weapons(other, tostring(SPARROW))
    players.wait_for_place(play.wait_for("his gun", function() return BattleHelper.GetNetWorkIdentity(gun) end), BOBS_PLACE)
    me.SyncNetComp:Cmd_PickupItem(gun)
end)
bob(function() players.wait_for_weapons(other, SKYLARK .. "* " .. SKYLARK) end)

-- His arrow strikes her body.
bob(function()
    arms.take(BOW)
    load(ARROWS)
    play.hold "MouseLeft"
end)
ann(function()
    players.wait_for_state(other, "Alive", "Charge")
    play.pass(1)
    play.shot "bow"
end)
bob(function()
    players.look_at(players.chest(other))
    play.release "MouseLeft"
    play.wait_for("the arrow to leave", function() return arms.in_hand().CurAmmo == 0 end)
    assert(range.is_heard "fire_bow", "the archer has not heard his own shot yet")
end)
ann(function() players.wait_for_health(me, FULL_HEALTH - ARROW) end)
face_off()

-- She sees the grenade in his hand, and feels it.
bob(function()
    arms.pick_up(FRAG)
    play.wait_for("the grenade to be in hand", function() return me.Actor.m_WeaponsManger.ActiveGrenade end, function()
        play.tap "G"
        play.pass(1)
    end)
end)
ann(function() play.wait_for("the grenade in his hand", function() return other.Actor.m_WeaponsManger.ActiveGrenade end) end)
bob(function()
    play.hold "MouseLeft"
    play.pass(1)
    play.release "MouseLeft"
end)
ann(function()
    play.pass(1)
    play.shot "grenade"
    play.wait_for("the blast", function() return players.health(me) < FULL_HEALTH end)
end)
face_off()

-- He dies, and each is told his place.
ann(function()
    while players.health(other) > 0 do shoot_at_head() end
    players.wait_for_animation(other, "Dead")
    play.shot "dead"
    play.wait_for("her kill", function() return me.CharDataOwner.headKillNum == 1 end)
end)
play.wait_for_text("ResultView/box/title", Drive.Player == "ann" and "You won!" or "Place 2")
