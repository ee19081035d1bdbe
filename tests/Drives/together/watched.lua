-- Ann, and Bob over a bad line, do the same things twice: all that a player does, one skill, or dying in Team battle. At last
-- they lose their lines for good, or die. Cy only watches, and notes what he sees and hears of them: it must be what they did,
-- no more and no less. If one of them is his friend, he then dies, and sees all of it once more as that one's spectator.
local arena, arms, lobby, play = require "lib/arena", require "lib/arms", require "lib/lobby", require "lib/play"
local skills, players, turns, witness = require "lib/skills", require "lib/players", require "lib/turns", require "lib/witness"
local Battle, find = require "Battle", require("reflection").find

local NetworkClient, Vector3 = find "Tavrin.Network.NetworkClient", Engine.Vector3
find "Tavrin.Network.Connection"
local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"

local AUTO_PICKUP, SOLO, DUO, FIVE_AGAINST_FIVE = 601, 9, 10, 13
local EMOTES = { 80101001, 80101002, 80101003, 80101004 }
local SKYLARK, BAT, RIFLE_AMMO = 10101001, 10301002, 40100001
local RIFLE, BAT_IN_HAND, BOTH_AWAY = "10101001* 10301002", "10101001 10301002*", "10101001 10301002"
local DEADLY, DEGREES_A_FRAME, SAME_PLACE_METRES = -1000, 4, 0.3
local BOTH = { "ann", "bob" }

-- They show nothing but this one, or else Sprint and all that has to do with no skill.
local ONLY_SKILL = Drive.ReadNote "skill"
local SKILL = ONLY_SKILL or "sprint"
-- The two that are no active skills have another key.
local PASSIVE = ({ blink = 60121208, bird = 60121013 })[SKILL]
local FRIEND = Drive.ReadNote "friend"
local MODE = Drive.ReadNote "mode"
local IS_ARENA = MODE == "arena"
local PLACES = IS_ARENA and { ann = Vector3(-4, 1, 0), bob = Vector3(4, 1, 0), cy = Vector3(0, 1, -12) }
    or { ann = Vector3(850, 6, 764), bob = Vector3(858, 6, 764), cy = Vector3(854, 6, 752) }

-- What Cy notes of each.
local SEEN = {
    sprint = { does = "stands", holds = RIFLE, sounds = "sprint 1" },
    shield = { does = "stands", holds = RIFLE, sounds = "shield 1, shield_break 1, shield_hum 1" },
    shoes = { does = "stands", holds = table.concat({ RIFLE, BOTH_AWAY, RIFLE }, ", "), sounds = "throw_shoes 1" },
    updraft = { does = "stands, jumps, stands", holds = RIFLE, sounds = "updraft 1, updraft_loop 1" },
    camouflage = { does = "stands", holds = RIFLE, sounds = "bush 1, bush_grow 1" },
    portal = { does = "stands, is gone, stands", holds = table.concat({ RIFLE, BOTH_AWAY, RIFLE }, ", "), sounds = "cast 3, lifted 1, portal 1, portal_loop 1" },
    blink = { does = "stands", holds = RIFLE, sounds = "sprint 1" },
    bird = { does = "stands", holds = RIFLE, has = "nothing, a bird, nothing", sounds = "" },
}

-- How often Cy has begun to watch, and of how much of his notes since then the player knows.
local watches, known = 0, {}

-- Cy has noted it, after all else that the player has waited for: what he does ("does") or what he has in his hands ("holds").
local function wait_until_seen(name, value, each_frame)
    play.wait_for("Cy to see: " .. value, function()
        local _, last = (Drive.ReadNote(("%s %s %d"):format(Drive.Player, name, watches)) or ""):find(value .. "\n", known[name] or 1, true)
        if last then known[name] = last + 1 end
        return last
    end, each_frame)
end

-- Round in a small circle, if he moves.
local function turn() players.turn(DEGREES_A_FRAME, 0) end

-- Holds the keys until Cy has seen what they do, and that it is over.
local function show(does, then_does, ...)
    for _, key in ipairs { ... } do play.hold(key) end
    wait_until_seen("does", does, turn)
    for _, key in ipairs { ... } do play.release(key) end
    wait_until_seen("does", then_does)
end

local function tap(key, seconds)
    play.tap(key)
    play.pass(seconds)
end

local function change_pose(key, does)
    players.change_pose(key)
    wait_until_seen("does", does)
end

local function move_about()
    show("walks", "stands", "S")
    show("runs", "stands", "W", "LeftShift")
    show("jumps", "stands", "Space")
    tap("Space", 0.3)
    show("jumps", "stands", "Space")
    change_pose("C", "crouches")
    show("sneaks", "crouches", "W")
    change_pose("Z", "lies")
    show("crawls", "lies", "S")
    change_pose("Z", "stands")
end

local function take(key, held)
    play.tap(key)
    wait_until_seen("holds", held)
    play.wait_for("his hands to be ready", function() return not players.me().Actor.ChangeWeapon end)
    play.pass(0.5)
end

local function use_hands()
    for _ = 1, 3 do tap("MouseLeft", 0.4) end
    tap("R", 2.5)
    take("G", BAT_IN_HAND)
    tap("MouseLeft", 1)
    take("D1", RIFLE)
end

local function show_emotes()
    wait_until_seen("holds", RIFLE)
    for _, emote in ipairs(EMOTES) do
        players.me().SyncNetComp:Cmd_DisplayAction(emote)
        wait_until_seen("does", "shows off")
        wait_until_seen("does", "stands")
        wait_until_seen("holds", RIFLE)
    end
end

local function run()
    play.hold "LeftShift"
    play.hold "W"
    wait_until_seen("does", "runs", turn)
end

local function stop()
    play.release "W"
    play.release "LeftShift"
end

local function lose_the_line()
    run()
    local old_hud, id = play.widget "ControlPlayerView", players.me().NetId
    NetworkClient.Connection:Disconnect()
    stop()
    wait_until_seen("does", "stands")
    play.click "MessageView/box/buttons/confirm"
    play.wait_for("a new HUD", function() return old_hud.IsDestroyed end)
    play.wait_for("the own figure", function() return players.me() and players.me().IsLocalPlayer and players.me().NetId == id end)
    lobby.wait_for_battle()
    play.pass(1)
end

-- The test that has started this drive lays the line, and reads this.
local function cut_the_line(is_cut) Drive.WriteNote(Drive.Player .. " is cut off", is_cut and "yes" or "no") end

-- The line comes back as if nothing had been.
local function run_through_a_gap()
    run()
    cut_the_line(true)
    wait_until_seen("does", "stands", turn)
    cut_the_line(false)
    wait_until_seen("does", "runs", turn)
    stop()
    wait_until_seen("does", "stands")
end

-- There he also asks for his rifle, and once more since it doesn't come.
local function stop_in_a_gap()
    take("G", BAT_IN_HAND)
    run()
    cut_the_line(true)
    stop()
    wait_until_seen("does", "stands")
    tap("D1", 3)
    play.tap "D1"
    cut_the_line(false)
    wait_until_seen("holds", RIFLE)
    play.pass(2)
end

local function vanish()
    run()
    cut_the_line(true)
    play.wait_for("a word on why all stand still", function() return play.find "FlowMsgView" and play.text "FlowMsgView/text" == "Reconnecting..." end, turn)
    play.wait_for("the end of the battle for him", function() return play.find "MessageView/box/buttons/confirm" end, turn)
end

local function use_skill()
    if PASSIVE then
        play.widget(skills.SECOND_BUTTON)
        play.gone(skills.SECOND_BUTTON .. "/Mask")
        play.tap "D6"
    else
        skills.wait_until_ready()
        play.hold "Q"
        play.pass(1)
        play.release "Q"
    end
    play.pass(6)
end

local function die()
    players.me().CharDataOwner:Cmd_testChangeHp(DEADLY)
    wait_until_seen("does", "is dead")
end

-- What he does until he is killed, and what is seen and heard of that.
local DEATHS = {
    standing = { function() end, does = "stands" },
    running = { run, does = "stands, runs", sounds = "steps" },
    jumping = { function()
        tap("Space", 0.3)
        tap("Space", 0.3)
    end, does = "stands, jumps" },
    crouching = { function() change_pose("C", "crouches") end, does = "stands, crouches" },
    lying = { function() change_pose("Z", "lies") end, does = "stands, lies" },
    -- While a mate could help him up.
    downed = { function()
        players.me().CharDataOwner:Cmd_testChangeHp(DEADLY)
        wait_until_seen("does", "is down")
        show("drags himself on", "is down", "W")
    end, does = "stands, is down, drags himself on, is down" },
}
local WAYS_TO_DIE = { "standing", "running", "jumping", "crouching", "lying" }
-- How Ann and Bob die after each skill.
local ENDS = { sprint = { "standing", "running" }, shield = { "jumping", "lying" }, shoes = { "lying", "jumping" }, updraft = { "crouching", "running" }, camouflage = { "running", "crouching" },
    portal = { "crouching" }, blink = { "standing" }, bird = { "running" } }

play.expect_errors "连接被断开了"
if Drive.Player ~= "cy" then lobby.play_through_test_line() end
lobby.wait_until_online()
if not PASSIVE then skills.choose(skills[SKILL:upper()]) end
require("Settings").set(AUTO_PICKUP, 0)
require("Profile").set("PassiveSkills", { PASSIVE })
if IS_ARENA then
    Battle.play(Configs.BattleModel[Battle.AGAINST], FIVE_AGAINST_FIVE, "")
    lobby.wait_for_battle()
    play.wait_for("the battle to begin", function() return arena.mode().battleHasBegin end)
else
    local has_friend = FRIEND and (Drive.Player == "cy" or Drive.Player == FRIEND)
    Battle.play(Configs.BattleModel[Battle.SURVIVAL], FRIEND and DUO or SOLO, has_friend and "friends" or "")
    lobby.wait_for_battle()
    lobby.wait_for_end_of_warm_up()
end

local function arrive()
    players.wait_for_state(players.me(), "Alive")
    players.go(PLACES[Drive.Player])
    if Drive.Player ~= "cy" and not IS_ARENA then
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
    watches, known = watches + 1, {}
    for _, who in ipairs(names) do
        turns.of(who)(function()
            players.wait_for_state(players.me(), "Alive", "Normal")
            players.go(PLACES[who])
        end)
    end
    cy(function()
        play.pass(1)
        for _, who in ipairs(names) do
            notes[who] = witness.watch(ids[who], function(name, list)
                Drive.WriteNote(("%s %s %d"):format(who, name, watches), table.concat(list, "\n") .. "\n")
            end)
        end
        play.pass(0.5)
    end)
    for _, who in ipairs(names) do
        if Drive.Player == who then deed() end
    end
    local places = {}
    for _, who in ipairs(names) do
        places[who] = turns.of(who)(function()
            local me = players.me()
            if not me or me.NetId ~= ids[who] then return false end
            -- Who has died in the air falls.
            local place = play.wait_for_rest(me.SceneObject, 0.5)
            return { place.X, place.Y, place.Z }
        end)
    end
    cy(function()
        play.pass(1)
        expected.still = ""
        local wrong = {}
        for who, end_notes in pairs(notes) do
            local saw = end_notes()
            local metres = places[who] and (saw.place - Vector3(unpack(places[who]))):Length() or 0
            if metres > SAME_PLACE_METRES then wrong[#wrong + 1] = ("%s is seen %.1f m away from his place"):format(who, metres) end
            for name, value in pairs(expected) do
                if saw[name] ~= value then wrong[#wrong + 1] = ("%s %s: %s\nnot: %s"):format(who, name, saw[name], value) end
            end
        end
        assert(#wrong == 0, table.concat(wrong, "\n"))
    end)
end

local function watch_death(names, way)
    local death = DEATHS[way]
    watch(names, function()
        death[1]()
        die()
        stop()
    end, { does = death.does .. ", is dead", sounds = death.sounds or "", ends = "on the ground" })
end

-- Cy is dead, and sees his friend's screen.
local function watch_as_spectator()
    cy(function()
        players.me().SyncNetComp:Cmd_Die()
        play.wait_for("the view to be " .. FRIEND .. "'s", function() return players.me() and players.me().NetId == ids[FRIEND] end)
    end)
end

local function watch_skill()
    for _ = 1, 2 do watch(BOTH, use_skill, SEEN[SKILL]) end
end

local function watch_all_else()
    for _ = 1, 2 do
        watch(BOTH, move_about, {
            does = "stands, walks, stands, runs, stands, jumps, stands, jumps, stands, crouches, sneaks, crouches, lies, crawls, lies, stands",
            holds = RIFLE, sounds = "land 2, steps",
        })
        watch(BOTH, use_hands, {
            does = "stands", holds = table.concat({ RIFLE, BAT_IN_HAND, RIFLE }, ", "),
            sounds = "fire_rifle 3, magazine_in 1, magazine_out 1, swing_bat 1",
        })
        watch(BOTH, show_emotes, {
            does = "stands" .. (", shows off, stands"):rep(#EMOTES), holds = RIFLE .. (", " .. BOTH_AWAY .. ", " .. RIFLE):rep(#EMOTES),
            sounds = "Clap 1, Dance 1, Wave 1",
        })
        watch(BOTH, lose_the_line, { does = "stands, runs, stands", holds = RIFLE, sounds = "steps" })
        watch(BOTH, run_through_a_gap, { does = "stands, runs, stands, runs, stands", holds = RIFLE, sounds = "steps" })
        watch(BOTH, stop_in_a_gap, { does = "stands, runs, stands", holds = table.concat({ RIFLE, BAT_IN_HAND, RIFLE }, ", "), sounds = "steps" })
    end
end

if IS_ARENA then
    for _, way in ipairs(WAYS_TO_DIE) do
        for _ = 1, 2 do watch_death(BOTH, way) end
    end
    return
end
if MODE == "rescue" then return watch_death({ FRIEND }, "downed") end

watch_skill()
if not ONLY_SKILL then watch_all_else() end
if FRIEND then
    watch_as_spectator()
    watch_skill()
    if not ONLY_SKILL then watch_all_else() end
    watch_death({ FRIEND }, ENDS[SKILL][1])
elseif ONLY_SKILL then
    watch_death({ "ann" }, ENDS[SKILL][1])
    watch_death({ "bob" }, ENDS[SKILL][2])
else
    watch(BOTH, vanish, { does = "stands, runs, stands", holds = RIFLE, sounds = "steps" })
end
