-- options: --set BattleModel.1003.PreBattleTime=3 --set MPConfig.5.Para=10101001
-- Ten moments of being hit, each as the player has it a quarter of a second later: how badly, and from where?
local arena, lobby, play, players = require "lib/arena", require "lib/lobby", require "lib/play", require "lib/players"
local find = require("reflection").find

local Dancer, Damage, Part = find "Tavrin.Ai.AgainstAIDancer", find "Tavrin.Combat.BattleDamageType", find "Tavrin.Combat.DamagePart"

local RIFLE, HEALTH, METRES, AWAY = 10101001, 100, 12, Engine.Vector3(0, 300, 0)
-- Each hit is the health that it takes, and the degrees from straight ahead to its shooter, clockwise.
local MOMENTS = {
    { "scratch-ahead", { 6, 0 } },
    { "bullet-ahead", { 24, 0 } },
    { "bullet-right", { 24, 90 } },
    { "bullet-behind", { 24, 180 } },
    { "head-left", { 47, 270 } },
    { "blast-behind-right", { 70, 135 } },
    { "two-sides", { 24, 300 }, { 24, 60 } },
    { "burst-right", { 24, 80 }, { 24, 80 }, { 24, 80 } },
    { "nearly-dead", health = 12 },
    { "last-bullet-left", { 10, 250 }, health = 25 },
}

lobby.practise "Team battle"
local me, mode = players.me(), arena.mode()
play.wait_for("the battle to begin", function() return mode.battleHasBegin end)
local enemies = arena.enemies()
for id = 1, 10000 do
    local other = find "Tavrin.Character.CharacterManager".GetCharacterServer(id)
    if other and not other.CharData.IsRealPlayer then
        other.SceneObject:Get(Dancer).Enabled = false
        other.Transform.Position = AWAY
    end
end
players.wait_for_state(me, "Alive", "Normal")
play.pass(1)

for number, moment in ipairs(MOMENTS) do
    me.CharDataOwner:SetCurrentHealth(moment.health or HEALTH)
    play.pass(1.5)
    for index, hit in ipairs { unpack(moment, 2) } do
        local shooter, angle = enemies[index], math.rad(hit[2])
        local way = me.Transform.Forward * math.cos(angle) + me.Transform.Right * math.sin(angle)
        shooter.Transform.Position = me.Transform.Position + way * METRES
        me.CharDataOwner:TakeDamageByOther(hit[1], Damage.GunDamage, shooter.NetId, RIFLE, Part.Body)
        play.pass(0.12)
    end
    play.pass(0.13)
    play.shot(("%02d-%s"):format(number, moment[1]))
    for index = 1, #moment - 1 do enemies[index].Transform.Position = AWAY end
end

-- His death, by one whom he had in his sights.
me.CharDataOwner:SetCurrentHealth(HEALTH)
local killer = enemies[1]
killer.Transform.Position = me.Transform.Position + me.Transform.Forward * METRES
players.look_at(players.chest(killer))
play.pass(1)
me.CharDataOwner:TakeDamageByOther(HEALTH, Damage.GunDamage, killer.NetId, RIFLE, Part.Head)
for _, seconds in ipairs { 0.3, 1, 1.5 } do
    play.pass(seconds)
    play.shot(("11-death-%.1f"):format(seconds))
end
players.wait_for_state(me, "Alive")
play.pass(0.5)
play.shot "12-back"
