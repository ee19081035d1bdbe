-- Ann and Bob are a team. Cy, their enemy, comes when the battle is under way, and finds everything as it is.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"
local players, turns = require "lib/players", require "lib/turns"
local Battle = require "Battle"
local find = require("reflection").find

local Vector3, CharacterManager = Engine.Vector3, find "Tavrin.Character.CharacterManager"
local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"

local QUICK_HANDS = 60121001
local AUTO_PICKUP, DUO = 601, 10
local SKYLARK, SPARROW = 10101001, 10201001
local WOUND, DOWNED_HEALTH, RESCUED_HEALTH, DEADLY = -30, 100, 30, -1000
local ANNS_PLACE, BOBS_PLACE, CYS_PLACE = Vector3(850, 6, 764), Vector3(850, 6, 765), Vector3(855, 6, 764)

local let_cy_in = Drive.Player == "cy" and lobby.hold_back()

-- Where the poison circle is heading. On this client it must be under way already, with its wall and its dark.
local function moving_circle()
    local circle = Drive.FindComponents(find "Tavrin.World.PoisonCircle", false):get_Item(0)
    local lighting = Drive.FindComponents(find "Tavrin.Render.TavrinLightingSettings", false):get_Item(0)
    play.wait_for("the circle to shrink", function() return circle.OuterRadius < 800 and lighting.EnableLighting end)
    local radius = circle.OuterRadius
    play.wait_for("the dark to follow it", function() return lighting.LightAreaRaidus < radius and circle.PoisonArea.LocalScale.X < 2 * radius end)
    return tostring(circle.InnerCenter) .. circle.InnerRadius
end

local function enter()
    lobby.wait_for_battle()
    return players.me().NetId
end

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
require("Profile").set("PassiveSkills", { QUICK_HANDS }) -- a gas mask would soften the test's damage
Battle.play(Configs.BattleModel[Battle.SURVIVAL], DUO, Drive.Player == "cy" and "" or "friends")
local anns_id, bobs_id = ann(enter), bob(enter)

ann(function()
    players.wait_for_state(players.me(), "Alive")
    play.wait_for("her team", function() return CharacterManager.GetTeamCharacterClient(bobs_id) end)
    players.go(ANNS_PLACE)
end)
bob(function() players.wait_for_place(players.get(anns_id), ANNS_PLACE) end)
local anns_health = ann(function()
    local me = players.me()
    arms.take(SKYLARK)
    arms.pick_up(SPARROW)
    local whole = players.health(me)
    me.CharDataOwner:Cmd_testChangeHp(WOUND) -- less what her gas mask takes off
    play.wait_for("her wound", function() return players.health(me) < whole end)
    players.change_pose "C"
    return players.health(me)
end)
bob(function()
    local me = players.me()
    players.wait_for_state(me, "Alive")
    players.go(BOBS_PLACE)
    me.CharDataOwner:Cmd_testChangeHp(DEADLY)
    players.wait_for_state(me, "FallDown", "Weak")
    play.pass(1)
    play.shot "down"
end)
local anns_circle = ann(moving_circle)

cy(function()
    let_cy_in()
    enter()
    assert(moving_circle() == anns_circle, "his circle is not hers")
    players.go(CYS_PLACE)
    local her, him = players.get(anns_id), players.get(bobs_id)
    players.wait_for_place(her, ANNS_PLACE)
    players.wait_for_state(her, "Alive", "Normal")
    players.wait_for_animation(her, "Squat_Idle")
    players.wait_for_weapons(her, SKYLARK .. "* " .. SPARROW)
    players.wait_for_health(her, anns_health)
    players.wait_for_state(him, "FallDown", "Weak")
    players.wait_for_animation(him, "Weak_Idle")
    players.wait_for_health(him, DOWNED_HEALTH)
    assert(not CharacterManager.GetTeamCharacterClient(anns_id), "he was sent their team")
    players.look_at(players.chest(her))
    play.pass(0.5)
    play.shot "arrival"
end)

-- Her mark and her flag reach him, and not their enemy. Cy is asked when her next deed has reached him.
local MARKS, FLAGS = "ControlPlayerView/recMarkPool", "ControlPlayerView/BattleMap/littleMap/recLittleMap/map/recFlag"
ann(function()
    players.look_at(players.me().Transform.Position + Vector3(0, 0, 4))
    play.tap "MouseMiddle"
    play.tap "M"
    play.click "ControlPlayerView/BattleMap/bigMap/recBigMapMask/map"
    play.tap "M"
end)
bob(function()
    play.wait_for("her mark and her flag", function() return #play.children(MARKS) == 1 and #play.children(FLAGS) == 1 end)
    play.shot "marks"
end)

-- She helps him up, and all three see it.
ann(function()
    play.wait_for("him to be in reach", function() return players.me().Actor.RescueUId == bobs_id end)
    play.frames(2)
    play.tap "F"
end)
local her, him = players.get(anns_id), players.get(bobs_id)
players.wait_for_state(him, "FallDown", "Rescued")
players.wait_for_animation(her, "Rescue")
play.pass(1)
play.shot "rescue"
players.wait_for_state(him, "Alive", "Normal")
players.wait_for_health(him, RESCUED_HEALTH)
players.wait_for_animation(him, "Move_Idle")
players.wait_for_weapons(her, SKYLARK .. "* " .. SPARROW)
play.pass(1)
play.shot "rescued"
cy(function() assert(#play.children(MARKS) + #play.children(FLAGS) == 0, "he sees their marks") end)
ann(function() end)

-- He is down again when she falls, so both are dead and the battle is over.
bob(function()
    him.CharDataOwner:Cmd_testChangeHp(DEADLY)
    players.wait_for_state(him, "FallDown")
end)
ann(function() her.CharDataOwner:Cmd_testChangeHp(DEADLY) end)
play.wait_for_text("ResultView/box/title", Drive.Player == "cy" and "You won!" or "Place 2")
