-- Ann, Bob and Cy are a squad. Dan kills Ann, and she watches the other two.
local arms, fight, lobby, play = require "lib/arms", require "lib/fight", require "lib/lobby", require "lib/play"
local hands, players, turns = require "lib/hands", require "lib/players", require "lib/turns"
local Battle = require "Battle"
local find = require("reflection").find

local Vector3, NetworkClient = Engine.Vector3, find "Tavrin.Network.NetworkClient"
find "Tavrin.Network.Connection"
local ann, bob, cy, dan = turns.of "ann", turns.of "bob", turns.of "cy", turns.of "dan"

local QUICK_HANDS = 60121001
local AUTO_PICKUP, SQUAD = 601, 11
local SKYLARK, RIFLE_AMMO, SCOPE, ARMOUR = 10101001, 40100001, 20102004, 30100002
local BOBS_HEALTH, SQUARE_HEIGHT = 60, 6.1
local HUD, PANEL = "ControlPlayerView/", "WatchBattleView/Panel/"
local PLACES = { ann = { 850, 764 }, bob = { 846, 760 }, cy = { 838, 756 }, dan = { 850, 780 } }

local function place_of(who)
    return Vector3(PLACES[who][1], SQUARE_HEIGHT, PLACES[who][2])
end

local function arrive()
    lobby.wait_for_battle()
    lobby.wait_for_end_of_warm_up()
    local me = players.me()
    players.wait_for_state(me, "Alive")
    play.wait_for("him to leave the deck", function() return me.Transform.Position.Y < SQUARE_HEIGHT + 5 end)
    players.go(place_of(Drive.Player))
    return { id = me.NetId, name = me.CharData.curName }
end

local function wait_to_watch(player)
    play.wait_for("the view to be " .. player.name .. "'s", function() return players.me() and players.me().NetId == player.id end)
    play.wait_for_text(PANEL .. "CDropdown/Text", player.name)
end

local function wait_for_health_bar(health)
    play.wait_for("a bar of " .. health, function() return tonumber(play.text(HUD .. "recBar/recHp/txtHp"):match "%d+") == health end)
end

local function buff_icons()
    return #play.children(HUD .. "BoxBuffer")
end

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
require("Profile").set("PassiveSkills", { QUICK_HANDS }) -- a gas mask would soften the test's damage
require("Profile").set("Name", (Drive.Player:gsub("^.", string.upper)))
Battle.play(Configs.BattleModel[Battle.SURVIVAL], SQUAD, Drive.Player == "dan" and "" or "friends")
local Ann, Bob, Cy, Dan = ann(arrive), bob(arrive), cy(arrive), dan(arrive)

ann(function()
    for who, player in pairs { bob = Bob, cy = Cy, dan = Dan } do players.wait_for_place(players.get(player.id), place_of(who)) end
end)

-- Ann sees his gun, and does not count his shots.
local bobs = bob(function()
    local gun = arms.take(SKYLARK)
    arms.pick_up(RIFLE_AMMO)
    hands.reload()
    players.look_at(players.chest(players.get(Cy.id)))
    play.tap "MouseLeft"
    play.wait_for("a shot", function() return gun.CurAmmo < gun.Magazine end)
    arms.pick_up(SCOPE)
    arms.pick_up(ARMOUR)
    players.me().CharDataOwner:Cmd_testChangeHp(BOBS_HEALTH - players.health(players.me()))
    return { buffs = buff_icons(), rounds = gun.CurAmmo }
end)

-- He downs her, and finishes her.
dan(function()
    local her = players.get(Ann.id)
    arms.take(SKYLARK)
    arms.pick_up(RIFLE_AMMO)
    fight.shoot_until("her to die", her, function() return her.Actor.Died end)
end)

ann(function()
    play.wait_for_text("GazeKillerView/killer/name", Dan.name)
    play.wait_for_text("GazeKillerView/killer/weaponName", "Skylark")
    play.pass(1)
    play.shot "backing away"
    play.pass(2)
    play.shot "killer"
    play.tap "Space"
    play.gone "GazeKillerView"

    -- The nearest teammate comes first.
    wait_to_watch(Bob)
    play.wait_for_text(HUD .. "WeaponBG/Weapon1/Name", "Skylark")
    play.wait_for("his rounds", function() return play.text(HUD .. "WeaponBG/Weapon1/Text"):match ">(%d+)<" == tostring(bobs.rounds) end)
    play.wait_for("his spare rounds", function() return play.text(HUD .. "WeaponBG/Weapon1/Text/Text"):match "/[1-9]" end)
    wait_for_health_bar(BOBS_HEALTH)
    play.widget(HUD .. "Amor/clothes/Icons/Quality2")
    play.wait_for("his buffs", function() return buff_icons() == bobs.buffs end)
    play.pass(1)
    play.shot "watching"
    play.tap "Tab"
    play.wait_for_text(PANEL .. "boxInfo/imgInfoTop/txtName", Bob.name)
    play.pass(1)
    play.shot "profile"
    play.tap "Tab"
end)

bob(function()
    hands.aim(true)
    assert(players.me().Actor.playerController.HasMultipyScope)
end)
ann(function()
    local rig = Engine.Scenes.FindByTag("FPSController"):Get(find "Tavrin.Character.CharaController")
    play.wait_for("his scope", function() return rig.HasMultipyScope and rig.m_FpCamera.FieldOfView < rig.defaultFOV end)
    play.pass(0.5)
    play.shot "scope"
    play.tap "D"
    wait_to_watch(Cy)
    play.wait_for("the scope to be gone", function() return rig.m_FpCamera.FieldOfView == rig.defaultFOV end)
    wait_for_health_bar(100)
    play.click(PANEL .. "CDropdown")
    play.shot "choice"
end)

-- Cy quits. His client has nothing more to do, but stays for the turns of the others.
cy(function()
    Battle.quit()
    play.widget "ResultView"
end)
ann(function()
    wait_to_watch(Bob)

    -- Her line breaks, and she comes back as a spectator.
    local before, old_view = play.widget "WatchBattleView", Engine.Scenes.FindByTag "FpCamera"
    play.expect_errors "连接被断开了"
    NetworkClient.Connection:Disconnect()
    play.click "MessageView/box/buttons/confirm"
    play.wait_for("a new screen", function() return before.IsDestroyed end)
    wait_to_watch(Bob)
    play.wait_for_text(HUD .. "WeaponBG/Weapon1/Name", "Skylark")
    play.gone "WaitView"
    assert(old_view.IsDestroyed, "the view from before the break is drawn too")
    play.shot "back"

    play.click "WatchBattleView/btnQuit"
    play.widget "ResultView"
end)
