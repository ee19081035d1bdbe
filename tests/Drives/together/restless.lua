-- Ann does whatever comes to her mind, is downed, loses her line, lets go of everything, and rests. Her own client, Bob her
-- mate, and Cy their enemy must then show her as at the start. DRIVE_SEED and DRIVE_STRETCHES choose another game.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"
local players, turns = require "lib/players", require "lib/turns"
local Battle, find = require "Battle", require("reflection").find

local NetworkClient, AudioSource = find "Tavrin.Network.NetworkClient", find "Tavrin.Engine.AudioSource"
for _, name in ipairs { "Network.Connection", "Engine.Animator", "Engine.StateInfo", "Engine.AudioClip" } do find("Tavrin." .. name) end
local Vector2, Vector3, Input, Keys = Engine.Vector2, Engine.Vector3, Engine.Input, Engine.EKey
local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"

local SEED, STRETCHES = tonumber(Drive.Argument "seed" or 1), tonumber(Drive.Argument "stretches" or 6)
local AUTO_PICKUP, DUO, STRETCH_FRAMES = 601, 10, 300
local SKYLARK, SPARROW, FRAG, RIFLE_AMMO, BANDAGE = 10101001, 10201001, 10401001, 40100001, 40300001
local ANNS_PLACE, BOBS_PLACE, CYS_PLACE = Vector3(850, 6, 764), Vector3(853, 6, 764), Vector3(850, 6, 772)
local WOUND, DEADLY, FULL_HEALTH, NEAR_METRES = -10, -1000, 100, 5
local HOLDS = { "MouseLeft", "MouseLeft", "MouseRight", "MouseRight", "W", "W", "S", "A", "D", "LeftShift", "E", "Q" }
local TAPS = { "Space", "Space", "C", "Z", "R", "B", "D1", "D3", "X", "G", "H", "F", "J", "Tab", "M", "Enter", "Escape" }

local steps, held = {}, {}
-- How far she looks up, in counts of the mouse. She never looks at her feet.
local height = 0

local function words(...)
    local list = {}
    for i = 1, select("#", ...) do list[i] = tostring((select(i, ...))) end
    return table.concat(list, " ")
end

local function sorted(list)
    table.sort(list)
    return table.concat(list, ", ")
end

-- What this client knows and shows of a player.
local function portrait(player)
    local actor, place = player.Actor, player.Transform.Position
    local animator, weapons = actor.m_Animator, actor.m_WeaponsManger
    local all = {
        pose = animator:GetInt "poseState",
        moves = words(animator:GetFloat "Speed" > 0.1, animator:GetBool "IsRun", animator:GetBool "SuperJump", animator:GetBool "Rescuing"),
        weapons = players.weapons(player),
        throws = words(weapons.ActiveGrenade ~= nil),
        state = words(player.StateComp.CurStateType, player.StateComp.CurSubStateType),
        health = players.health(player),
        place = ("%.0f %.0f %.0f"):format(place.X, place.Y, place.Z),
        head = ("%.1f m high"):format(players.head(player).Y - place.Y),
    }
    for layer = 0, animator.LayerCount - 1 do
        if animator:GetLayerWeight(layer) > 0.05 then all["layer " .. layer] = animator:CurrentState(layer).ShortHash end
    end
    local things, sounds, sources = {}, {}, Drive.FindComponents(AudioSource, false)
    for i = 0, player.Transform.ChildCount - 1 do
        local thing = player.Transform:GetChild(i).SceneObject
        if thing.Active then things[#things + 1] = thing.Name end
    end
    for i = 0, sources.Count - 1 do
        local source = sources:get_Item(i)
        if source.IsPlaying and source.Loops and (source.Transform.Position - place):Length() < NEAR_METRES then sounds[#sounds + 1] = tostring(source.Clip) end
    end
    all.things, all.sounds = sorted(things), sorted(sounds)
    if player.IsLocalPlayer then
        local rig = actor.playerController
        all.own = ("aims %s, body %s, %s, view %.0f"):format(words(actor.IsAim), words(actor.clientAvatarRenderable), words(actor.AgentState), rig.m_FpCamera.FieldOfView)
    end
    return all
end

-- Gives the frames that it took.
local function do_something()
    local pause = math.random(4) == 1 and math.random(30, 90) or math.random(1, 25)
    local what = math.random(12)
    if what == 1 then
        local right, up = math.random(-600, 600), math.random(-500, 500) - height
        height = height + up
        steps[#steps + 1] = ("look %d %d %d"):format(right, up, pause)
        Input.FeedLook(Vector2(right, up))
    elseif what == 2 and players.is_in_state(players.me(), "Alive") then
        local wound = math.random(3) == 1 and DEADLY or WOUND
        steps[#steps + 1] = ("hurt %d %d"):format(wound, pause)
        players.me().CharDataOwner:Cmd_testChangeHp(wound)
    elseif what < 8 then
        local key = HOLDS[math.random(#HOLDS)]
        held[key] = not held[key] or nil
        steps[#steps + 1] = (held[key] and "+" or "-") .. key .. " " .. pause
        Input.FeedKey(Keys[key], held[key] == true)
    else
        local key = TAPS[math.random(#TAPS)]
        steps[#steps + 1] = key .. " " .. pause
        play.tap(key)
    end
    play.frames(pause)
    return pause
end

local function lose_the_line()
    steps[#steps + 1] = "lose the line"
    local old_hud, id = play.widget "ControlPlayerView", players.me().NetId
    NetworkClient.Connection:Disconnect()
    play.click "MessageView/box/buttons/confirm"
    play.wait_for("a new HUD", function() return old_hud.IsDestroyed end)
    play.wait_for("her own figure", function() return players.me() and players.me().IsLocalPlayer and players.me().NetId == id end)
    lobby.wait_for_battle()
end

local function rest()
    for key in pairs(held) do Input.FeedKey(Keys[key], false) end
    held, height = {}, 0
    play.wait_for("her to be up again", function() return players.is_in_state(players.me(), "Alive", "Normal") end)
    play.pass(2)
    for _ = 1, 5 do
        if not Input.IsMouseCaptured then
            play.tap "Escape"
            play.pass(0.3)
        end
    end
    players.go(ANNS_PLACE)
    play.pass(6)
    local me = players.me()
    if me.Actor.m_Animator:GetInt "poseState" ~= 0 then
        play.tap "Space"
        play.pass(1.5)
    end
    for _ = 1, 3 do
        local gun = arms.in_hand()
        if not gun or gun.ConfigId ~= SKYLARK then
            play.tap "D1"
            play.pass(1.5)
        end
    end
    players.look_at(ANNS_PLACE + Vector3(0, 1.5, 100))
    me.CharDataOwner:Cmd_testChangeHp(FULL_HEALTH - players.health(me))
    play.pass(2)
end

play.expect_errors "连接被断开了"
lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
require("Profile").set("PassiveSkills", {})
Battle.play(Configs.BattleModel[Battle.SURVIVAL], DUO, Drive.Player == "cy" and "" or "friends")
lobby.wait_for_battle()
lobby.wait_for_end_of_warm_up()
local anns_id = ann(function() return players.me().NetId end)
ann(function()
    math.randomseed(SEED)
    players.go(ANNS_PLACE)
    arms.take(SKYLARK)
    for _, id in ipairs { SPARROW, FRAG, FRAG, RIFLE_AMMO, RIFLE_AMMO, BANDAGE, BANDAGE, BANDAGE } do arms.pick_up(id) end
end)
bob(function() players.go(BOBS_PLACE) end)
cy(function() players.go(CYS_PLACE) end)

-- Bob helps her up, as a mate does.
local next_help = 0
local function help()
    local her = players.get(anns_id)
    if Drive.Player ~= "bob" or Engine.Time.Now < next_help or not players.is_in_state(her, "FallDown", "Weak") then return end
    next_help = Engine.Time.Now + 2
    players.go(her.Transform.Position + Vector3(0.7, 0, 0))
    players.me().SyncNetComp:Cmd_Rescue(anns_id)
end

local first
for stretch = 0, STRETCHES do
    local done = ann(function()
        steps = {}
        local frames = 0
        while stretch > 0 and frames < STRETCH_FRAMES do frames = frames + do_something() end
        if stretch % 3 == 2 then lose_the_line() end
        rest()
        return table.concat(steps, ", ")
    end, help)
    play.pass(1)
    local now, wrong = portrait(players.get(anns_id)), {}
    first = first or now
    for name, value in pairs(first) do
        if now[name] ~= value then wrong[#wrong + 1] = ("%s: %s, not %s"):format(name, words(now[name]), words(value)) end
    end
    assert(#wrong == 0, ("seed %d, stretch %d, as %s sees her: %s\nafter %s"):format(SEED, stretch, Drive.Player, sorted(wrong), done))
    bob(function() players.go(BOBS_PLACE) end)
    cy(function() end)
end
