-- options: --set ServerConfig.enableTestCommands=true --set ServerConfig.enableParachuting=false --set BattleModel.1001.PreBattleTime=3 --set BattleModel.1003.PreBattleTime=3 --set SpawnerCreateRules.1.TriggerType=0 --set SpawnerCreateRules.2.TriggerType=0 --set SpawnerCreateRules.3.TriggerType=0 --set SpawnerCreateRules.4.TriggerType=0 --set SpawnerCreateRules.5.TriggerType=0 --set AIagainst.1.HitRate=0 --set AIagainst.1.MercyAcc=0 --set AIagainst.2.HitRate=0 --set AIagainst.2.MercyAcc=0 --set AIagainst.3.HitRate=0 --set AIagainst.3.MercyAcc=0 --set AIagainst.4.HitRate=0 --set AIagainst.4.MercyAcc=0
-- Every way to die, in Survival, Team battle and Training: the feed names it, the killer gets his credit, the dead leave a box where there are any, and what follows is right.
local arms, hands, lobby, play = require "lib/arms", require "lib/hands", require "lib/lobby", require "lib/play"
local arena, players, survivor, find = require "lib/arena", require "lib/players", require "lib/survivor", require("reflection").find
local Battle = require "Battle"

local Damage, Part, Box = find "Tavrin.Combat.BattleDamageType", find "Tavrin.Combat.DamagePart", find "Tavrin.World.ExpressBox"
local Bots, Thinking, Dancer = find "Tavrin.Ai.SurvivalAIManager", find "Tavrin.Ai.SurvivalAIController", find "Tavrin.Ai.AgainstAIDancer"
local Character, Pose = find "Tavrin.Character.CharacterNetCore", find "Tavrin.Character.eActorState"
find "Tavrin.Network.NetworkIdentity"

local FEED, NOBODY = "ControlPlayerView/HTKBox/Line", " "
local RIFLE, LAUNCHER, BOW, FRAG = 10101001, 10107001, 10107002, 10401001
local NEARLY_DEAD, HEALTH, FAR, BLAST, NEAR, HIGH = 5, 100, 9, 6, 1.2, 30
-- A grenade that is held for so long goes off in the air.
local FUSE_SECONDS = 3.8

local me

-- Team battle's bots think again when they come back, and would join in.
local function hold_dancers_still()
    for _, other in ipairs(survivor.all(Character)) do
        local mind = other.SceneObject:Get(Dancer)
        if mind then mind.Enabled = false end
    end
end

-- What the feed says of a death: the attacker's name, and the pictures between the names.
local function line_about(victim)
    for number = 1, 3 do
        local line = play.find(FEED .. number)
        if line and play.text(FEED .. number .. "/FrontTxt/ImgBox/BackTxt") == victim.CharData.curName then
            local marks = {}
            for _, mark in ipairs(play.children(FEED .. number .. "/FrontTxt/ImgBox")) do
                if mark.Name ~= "BackTxt" then marks[#marks + 1] = mark.Name end
            end
            return { attacker = play.text(FEED .. number .. "/FrontTxt"), marks = table.concat(marks, " ") }
        end
    end
end

local function box_of(victim)
    for _, box in ipairs(survivor.all(Box)) do
        if box.throwID == victim.NetId then return box end
    end
end

-- `act` is to kill him. The attacker is me where `is_mine`, else nobody.
local function dies(way, victim, mark, is_mine, leaves_box, act)
    local kills = me.CharDataOwner.KillNum
    victim.CharDataOwner:SetCurrentHealth(NEARLY_DEAD)
    me.CharDataOwner:SetCurrentHealth(HEALTH)
    act(victim, function() return victim.CharDataOwner:CheckIsDie() end)
    local line = play.wait_for("the feed to tell of death by " .. way, function() return line_about(victim) end)
    assert(line.marks:gsub(" HeadKill", "") == mark, way .. " is shown as " .. line.marks)
    assert(line.attacker == (is_mine and me.CharData.curName or NOBODY), way .. " was done by " .. line.attacker)
    assert(me.CharDataOwner.KillNum == kills + (is_mine and 1 or 0), way .. " was credited wrongly")
    play.shot(way .. ", falls")
    play.pass(2)
    play.shot(way .. ", lies")
    assert((box_of(victim) ~= nil) == leaves_box, way .. (leaves_box and " left no box" or " left a box"))
end

local function shoot(id, hold_seconds)
    return function(victim, is_dead)
        local gun = arms.take(id)
        if gun:GetAmmoId() ~= 0 then
            arms.pick_up(gun:GetAmmoId())
            hands.reload()
        end
        hands.shoot_until("death by " .. id, is_dead, function() return players.chest(victim) end, hold_seconds)
        arms.drop()
    end
end

local function strike(victim, is_dead)
    victim.Transform.Position = me.Transform.Position + me.Transform.Forward * NEAR
    hands.shoot_until("death by a blow", is_dead, function() return players.chest(victim) end)
end

local function throw(victim, is_dead)
    arms.pick_up(FRAG)
    local place = me.Transform.Position + me.Transform.Forward * BLAST
    victim.Transform.Position = place
    play.pass(0.2)
    players.look_at(players.chest(victim))
    hands.throw(FRAG, function()
        local released = Engine.Time.Now + FUSE_SECONDS
        play.wait_for("the fuse to burn down", function() return Engine.Time.Now > released end, hold_dancers_still)
        -- In Team battle he has healed meanwhile, and may have walked on.
        victim.CharDataOwner:SetCurrentHealth(NEARLY_DEAD)
        victim.Transform.Position = place
    end)
    play.wait_for("death by a grenade", is_dead)
end

local function hurt(kind)
    return function(victim) victim.CharDataOwner:TakeDamage(HEALTH, Damage[kind], 0, Part.Body) end
end

local function fall(who)
    local ground, health = who.Transform.Position, players.health(who)
    players.go(ground + Engine.Vector3(0, HIGH, 0))
    play.wait_for("him to land", function() return who.Actor.IsGrounded and who.Transform.Position.Y < ground.Y + 1 end)
    assert(players.health(who) == health, "a fall has hurt him")
end

local function slip(who)
    local health = players.health(who)
    who.SyncNetComp:Cmd_CreateBananaPeel()
    play.pass(0.5)
    play.hold "W"
    play.pass(2)
    play.release "W"
    assert(players.health(who) == health, "a banana peel has hurt him")
end

-- The pin is out, and he does not let go.
local function blow_himself_up(is_done)
    me.CharDataOwner:SetCurrentHealth(NEARLY_DEAD)
    arms.pick_up(FRAG)
    hands.take_out(FRAG)
    play.hold "MouseLeft"
    play.wait_for("his grenade to go off", is_done)
    play.release "MouseLeft"
end

local function in_every_way(next_victim, leaves_box)
    dies("a rifle", next_victim(), "Weapon", true, leaves_box, shoot(RIFLE))
    dies("a bow", next_victim(), "Weapon", true, leaves_box, shoot(BOW, 1.5))
    dies("a launcher", next_victim(), "Weapon", true, leaves_box, shoot(LAUNCHER))
    dies("a blow", next_victim(), "Weapon", true, leaves_box, strike)
    dies("a grenade", next_victim(), "Boom", true, leaves_box, throw)
end

lobby.wait_until_online()

-- Survival. Its bots wait off the map until somebody needs them, and these stand still.
Battle.host(Configs.BattleModel[Battle.SURVIVAL])
lobby.wait_for_battle()
lobby.wait_for_end_of_warm_up()
me = players.me()
players.wait_for_state(me, "Alive")
play.pass(1)
local bots = survivor.all(Bots)[1]
bots.Enabled = false
local function hold_still(victim)
    local mind = victim.SceneObject:Get(Thinking)
    if not (mind and mind.Enabled) then return end
    mind:DestroyStateMachine()
    mind.Enabled = false
    return true
end
local function bot()
    for _, other in ipairs(survivor.all(Character)) do hold_still(other) end
    local place = me.Transform.Position + me.Transform.Forward * FAR
    local victim = players.get(play.wait_for("a bot", function() return bots:RandomAIToClient(1, place, nil) end).NetId)
    play.wait_for("it to stand still", function() return hold_still(victim) end)
    play.pass(0.5)
    return victim
end
in_every_way(bot, true)
dies("poison", bot(), "Light", false, true, hurt "PoisonDamage")
dies("the dragon", bot(), "Zoom", false, true, hurt "BoomDamage")
dies("drowning", bot(), "Blood", false, true, function(victim) victim.SyncNetComp:Cmd_Die() end)
dies("leaving", bot(), "Blood", false, true, function(victim) victim.SyncNetComp:Cmd_ActiveDied() end)
fall(me)
slip(me)
blow_himself_up(function() return me.CharDataOwner:CheckIsDie() end)
play.wait_for("his own line", function() return line_about(me) end)
play.widget "ResultView"
Battle.leave()

-- Team battle: no boxes, and who dies comes back.
lobby.wait_until_online()
Battle.host(Configs.BattleModel[Battle.AGAINST])
lobby.wait_for_battle()
me = players.me()
play.wait_for("the battle to begin", function() return arena.mode().battleHasBegin end)
players.wait_for_state(me, "Alive", "Normal")
local place = me.Transform.Position
hold_dancers_still()
for _, other in ipairs(survivor.all(Character)) do
    if other ~= me then other.Transform.Position = Engine.Vector3(0, HIGH, 0) end
end
arms.drop()
-- Out of the gate, past whose posts no blast reaches.
local field = players.chest(me) + me.Transform.Forward * 100
local number = 0
in_every_way(function()
    number = number + 1
    hold_dancers_still()
    players.look_at(field)
    local victim = arena.enemies()[number]
    victim.Transform.Position = me.Transform.Position + me.Transform.Forward * FAR
    play.pass(0.5)
    return victim
end, false)
blow_himself_up(function() return me.CharDataOwner:CheckIsDie() end)
play.widget "GazeKillerView/back"
players.wait_for_state(me, "Alive")
play.gone "GazeKillerView"
players.wait_for_health(me, HEALTH)
Battle.leave()

-- Training: nobody dies for good.
lobby.wait_until_online()
Battle.host(Configs.BattleModel[Battle.TRAINING])
lobby.wait_for_battle()
me = players.me()
players.wait_for_state(me, "Alive")
blow_himself_up(function() return players.is_in_state(me, "FallDown") end)
players.wait_for_state(me, "Alive")
players.step_back()
Battle.leave()
lobby.wait_until_online()
