-- options: --set ServerConfig.enableParachuting=false --set ServerConfig.enableAI=false --set BattleModel.1001.PreBattleTime=2 --set ServerConfig.enableTestCommands=true
-- Every active skill is chosen in the lobby and used by its key, cools down, and is used again.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"
local players, skills = require "lib/players", require "lib/skills"
local Profile, find = require "Profile", require("reflection").find
find "Tavrin.Buffs.SurvivalBufferSyncComp"

local SKYLARK, SPRINT_BUFF, SHIELD_BUFF = 10101001, 60130001, 70123456
local QUICK_HANDS, MEDIC = 60121001, 60121003
local me

local function wait_for_buff(id)
    play.wait_for("the buff " .. id, function() return me.Buffer:CheckHasBufferServer(id) end)
end

local function picture(name, after_seconds)
    play.pass(after_seconds)
    play.shot(name)
end

local function use_for_buff(id)
    return function(name)
        me.Buffer:ServerDoRemoveBuffer(id)
        play.tap "Q"
        picture(name .. "-cast", 0.15)
        wait_for_buff(id)
        picture(name, 0.6)
    end
end

local function throw_shoes()
    play.hold "Q"
    play.wait_for("the shoes in his hand", function() return skills.shown_on(me.SceneObject, "Shoes") end)
    picture("shoes-aim", 0.8)
    local promised = Engine.Scenes.FindObject("Warning").Transform.Position
    play.release "Q"
    picture("shoes-fly", 0.3)
    local miss = (skills.wait_for_effect("shoes_poison").Transform.Position - promised):Length()
    assert(miss < 2, "the shoes landed " .. miss .. " m from their circle")
    picture("shoes", 1)
    assert(arms.in_hand(), "he has not drawn his gun again")
end

local function ride_updraft()
    local ground = me.Transform.Position.Y
    play.tap "Q"
    picture("updraft-cast", 0.35)
    play.wait_for("the lift", function() return me.Transform.Position.Y > ground + 5 end)
    arms.stand_at(96, 30)
    picture("updraft", 1.5)
    play.wait_for("the ground", function() return me.Actor.IsGrounded end)
end

local function hide_in_bush()
    play.tap "Q"
    play.wait_for("the bush", function() return skills.wears_bush(me) end)
    picture("bush-grows", 0.15)
    picture("bush", 1.5)
    play.wait_for("the bush to wither", function() return not skills.wears_bush(me) end)
end

local function go_through_portal()
    local start = me.Transform.Position
    play.tap "Q"
    picture("portal-key", 0.45)
    picture("portal", 0.9)
    play.widget "TransferSkillView"
    picture("portal-way", 0.8)
    play.gone "TransferSkillView"
    picture("portal-arrival", 0.3)
    local metres = (me.Transform.Position - start):Length()
    assert(metres > 50 and metres < 220, "the portal took him " .. metres .. " m")
    play.wait_for("ground or water", function() return me.Actor.IsGrounded or me.Actor.IsSwimming end)
    players.go(start + Engine.Vector3(4, 1, 0))
end

local function try(id, name, use)
    skills.choose(id)
    if id == skills.PORTAL then
        play.click "LobbyView/content/modes/Survival/practice"
        lobby.wait_for_battle()
    else
        lobby.enter "Training"
    end
    me = players.me()
    me.CharDataOwner:changeSkillCDRate(-0.9)
    if id ~= skills.PORTAL then arms.take(SKYLARK) end
    for _ = 1, 2 do
        skills.wait_until_nothing_is_left() -- or the last updraft lifts him again
        if id ~= skills.PORTAL then arms.stand_at(96, 36) end
        skills.wait_until_ready()
        picture("ready", 0.4)
        local has_seen_cooldown = false
        Task.run(function() -- a short one is over before all of the result has been looked at
            repeat Task.wait(0) until play.find(skills.BUTTON .. "/Mask")
            has_seen_cooldown = true
        end)
        use(name)
        play.wait_for("the cooldown", function() return has_seen_cooldown end)
    end
    skills.back_to_lobby()
end

-- A fourth passive skill has to wait until one is given up.
play.click "LobbyView/content/menu/skills"
local medic = "SkillsView/panel/passive/viewport/cards/" .. MEDIC
play.click(medic)
assert(not play.find(medic .. "/chosen") and Profile.get().PassiveSkills[1] == QUICK_HANDS)
play.click "SkillsView/panel/slots/1"
picture("screen", 3)
play.click(medic)
assert(play.find(medic .. "/chosen"))
play.tap "Escape"
lobby.enter "Training"
me = players.me()
wait_for_buff(MEDIC)
assert(not me.Buffer:CheckHasBufferServer(QUICK_HANDS))
skills.back_to_lobby()

try(skills.SPRINT, "sprint", use_for_buff(SPRINT_BUFF))
try(skills.SHIELD, "shield", use_for_buff(SHIELD_BUFF))
try(skills.SHOES, "shoes", throw_shoes)
try(skills.UPDRAFT, "updraft", ride_updraft)
try(skills.CAMOUFLAGE, "bush", hide_in_bush)
try(skills.PORTAL, "portal", go_through_portal)
