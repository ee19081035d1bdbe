-- Ann and Bob play Survival together, each through a bad line that the test lays. Cy is their enemy.
-- In the middle the test kills Bob's client and starts it again; it then runs this script anew.
local arms, bag, fight, flight = require "lib/arms", require "lib/bag", require "lib/fight", require "lib/flight"
local lobby, play = require "lib/lobby", require "lib/play"
local players, turns = require "lib/players", require "lib/turns"
local Battle = require "Battle"

local Vector3, Bag = Engine.Vector3, require("reflection").find "Tavrin.Items.BagModel"
local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"

local AUTO_PICKUP, DUO, RETURN_QUESTION = 601, 10, 6001
local SKYLARK, RIFLE_AMMO, DROPPED_ROUNDS = 10101001, 40100001, 12
local HUD = "ControlPlayerView/"
local TEAM = HUD .. "BattleTeam/Panel/"
local ANNS_PLACE, BOBS_PLACE, CYS_PLACE = Vector3(844, 6.2, 752), Vector3(841, 6.2, 752), Vector3(844, 6.2, 768)
local LINE_SECONDS = 1.5 -- enough for an answer whose packet was lost twice
local MOST_SHOTS, FIVE_HITS, TURN_SECONDS = 25, 39, 1.2

if Drive.Player ~= "cy" then lobby.play_through_test_line() end

-- The server must know of it before he does anything there.
local function go(place)
    players.go(place)
    play.pass(LINE_SECONDS)
end

local function land_and_go(place)
    flight.glide_to(place.X, place.Z)
    players.wait_for_state(players.me(), "Alive")
    players.go(place)
end

local function take_rounds()
    for _ = 1, 2 do
        arms.pick_up(RIFLE_AMMO)
        play.pass(LINE_SECONDS)
    end
end

local function take_rifle()
    arms.take(SKYLARK)
    take_rounds()
end

local is_back = Drive.Player == "bob" and Drive.ReadNote "killed"
if is_back then
    lobby.confirm(RETURN_QUESTION)
else
    lobby.wait_until_online()
    require("Settings").set(AUTO_PICKUP, 0)
    Battle.play(Configs.BattleModel[Battle.SURVIVAL], DUO, Drive.Player == "cy" and "" or "friends")
end
lobby.wait_for_battle()
local function own_id() return players.me().NetId end
local anns_id, bobs_id, cys_id = ann(own_id), bob(own_id), cy(own_id)

-- He follows her out of the airship, and lands beside her.
ann(function()
    play.hold "LeftAlt"
    play.click(TEAM .. "recTeamParent/btnFollow")
    play.click(TEAM .. "recTeamParent/btnInvite")
    play.release "LeftAlt"
end)
bob(function()
    play.widget(TEAM .. "recInviteHint")
    play.tap "Y"
    play.widget(TEAM .. "btnCancelFollow")
end)
if not is_back then
    local me = players.me()
    flight.wait_until_on_board()
    if Drive.Player == "bob" then
        play.wait_for("his landing", flight.has_landed)
        assert(fight.metres_to(players.get(anns_id)) < 60, "he has not landed with her")
        players.wait_for_state(me, "Alive")
        players.go(BOBS_PLACE)
    else
        flight.jump(850, 760)
        land_and_go(Drive.Player == "ann" and ANNS_PLACE or CYS_PLACE)
    end
end

-- Her mark reaches him. He fills his bag, and she takes the rounds that he drops.
ann(function()
    players.wait_for_place(players.get(bobs_id), BOBS_PLACE)
    players.look_at(ANNS_PLACE + Vector3(0, -0.2, 8))
    play.tap "MouseMiddle"
end)
bob(function()
    play.wait_for("her mark", function() return #play.children(HUD .. "recMarkPool") == 1 end)
    bag.fill()
end)
ann(function()
    go(BOBS_PLACE)
    play.wait_for("his rounds", function() return Bag.Instance:GetAmmo(SKYLARK) == DROPPED_ROUNDS end, function()
        play.tap "F"
        play.pass(LINE_SECONDS)
    end)
    go(ANNS_PLACE)
    take_rifle()
end)

bob(function()
    if not is_back then
        play.tell "may be killed"
        play.wait_for("the end", function() end)
    end
    bag.wait_until_filled()
    players.wait_for_place(players.me(), BOBS_PLACE)
    players.wait_for_state(players.me(), "Alive", "Normal")
end)

-- Cy runs to and fro. She sees him a fifth of a second late, and still hits him from the hip.
local her, him, enemy = players.get(anns_id), players.get(bobs_id), players.get(cys_id)
local function run_about()
    if Drive.Player ~= "cy" then return end
    local goes_right = Engine.Time.Now % (2 * TURN_SECONDS) < TURN_SECONDS
    Engine.Input.FeedKey(Engine.EKey.D, goes_right)
    Engine.Input.FeedKey(Engine.EKey.A, not goes_right)
end

-- What a shot has done is seen late, so each waits for the last. A burst would hit on after he is down.
local function shoot_one_by_one(target, is_done)
    local camera = players.me().Actor.playerController.m_CamControl
    for _ = 1, MOST_SHOTS do
        if is_done() then return end
        local health = players.health(target)
        play.wait_for("the lock", function() return players.steer(players.chest(target)) < 1 and camera.curCheckAimTarget end)
        play.tap "MouseLeft"
        local due = Engine.Time.Now + LINE_SECONDS
        play.wait_for("the shot to tell", function() return players.health(target) < health or Engine.Time.Now > due end)
    end
    assert(is_done(), "too few shots have hit")
end

-- She stops in time: his death would end the battle.
ann(function()
    local enough = players.health(enemy) - FIVE_HITS
    play.wait_for("him to run", function() return (enemy.Transform.Position - CYS_PLACE):Length() > 1.5 end)
    shoot_one_by_one(enemy, function() return players.health(enemy) <= enough end)
end, run_about)

-- He downs Bob, whom she helps up, and then kills him. Bob watches her win.
cy(function()
    play.release "A"
    play.release "D"
    go(BOBS_PLACE + Vector3(0, 0, 6))
    take_rifle()
    shoot_one_by_one(him, function() return players.is_in_state(him, "FallDown") end)
end)
ann(function()
    go(BOBS_PLACE + Vector3(1, 0, 0))
    play.wait_for("him to be in reach", function() return her.Actor.RescueUId == bobs_id end)
    play.widget(HUD .. "RescueBtn")
    play.tap "F"
    players.wait_for_state(him, "Alive", "Normal")
    players.go(ANNS_PLACE)
end)
cy(function()
    players.wait_for_place(her, ANNS_PLACE)
    take_rounds()
    fight.shoot_until("Bob to die", him, function() return him.Actor.Died end)
end)
bob(function()
    play.widget "WatchBattleView/Panel"
    assert(players.me().NetId == anns_id)
end)
ann(function() fight.shoot_until("Cy to die", enemy, function() return enemy.Actor.Died end) end)
play.wait_for_text("ResultView/box/title", Drive.Player == "cy" and "Place 2" or "You won!")
