-- Three clients on a dedicated server. Each uses the skill that he is named after, and all must see the same of it.
local lobby, play = require "lib/lobby", require "lib/play"
local players, skills, turns = require "lib/players", require "lib/skills", require "lib/turns"

local Vector3 = Engine.Vector3
local GROUPS = { { "sprint", "shield", "shoes" }, { "updraft", "camouflage", "portal" } }
local SQUARE, APART = Vector3(850, 6.2, 760), Vector3(4, 0, 0)
local UPPER_LAYER = 1

local function wait_for_shown(user, name)
    play.wait_for(name, function() return skills.shown_on(user.SceneObject, name) end)
end

-- What is to be seen of each skill, in its order. A place that it gives must be the same for all.
local sights = {}

function sights.sprint(user)
    wait_for_shown(user, "fx_skill_sprint")
    wait_for_shown(user, "fx_buff_speed")
end

function sights.shield(user)
    players.wait_for_animation(user, "SkillUpper", UPPER_LAYER)
    wait_for_shown(user, "fx_buff_shield")
end

function sights.shoes(user)
    wait_for_shown(user, "Shoes")
    if user.IsLocalPlayer then
        play.pass(1)
        play.release "Q"
    end
    local poison = skills.wait_for_effect "shoes_poison"
    -- They are seen to land before they lie, and on a busy machine they stop in the air for a moment.
    local place = play.wait_for_rest(poison, 2)
    assert(not skills.shown_on(user.SceneObject, "Shoes") and (place - user.Transform.Position):Length() > 3)
    return place
end

function sights.updraft(user)
    local place = skills.wait_for_effect("updraft").Transform.Position
    play.wait_for("the lift", function() return user.Transform.Position.Y > place.Y + 4 end)
    return place
end

function sights.camouflage(user)
    skills.wait_for_effect "bush_grow"
    play.wait_for("the bush", function() return skills.wears_bush(user) end)
    play.wait_for("the bush to wither", function() return not skills.wears_bush(user) end)
end

function sights.portal(user)
    wait_for_shown(user, "Key")
    skills.wait_for_effect "portal"
    local goal = play.wait_for("the light at his goal", function()
        local roots = Engine.Scenes.Active.Roots
        for i = 0, roots.Count - 1 do
            local root = roots:get_Item(i)
            if root.SceneObject.Name:find "csm7" then return root.Position end
        end
    end)
    if user.IsLocalPlayer then
        play.widget "TransferSkillView"
        play.gone "TransferSkillView"
        play.wait_for("his arrival", function() return (user.Transform.Position - goal):Length() < 3 end)
    end
    return goal
end

local group, ids
for _, each in ipairs(GROUPS) do
    for _, name in ipairs(each) do
        if name == Drive.Player then group, ids = each, {} end
    end
end

lobby.wait_until_online()
skills.choose(skills[Drive.Player:upper()])
lobby.enter "Survival"
local me = players.me()
players.wait_for_state(me, "Alive")
for place, name in ipairs(group) do
    ids[name] = turns.of(name)(function()
        players.go(SQUARE + APART * place)
        play.wait_for("the ground", function() return me.Actor.IsGrounded end)
        return me.NetId
    end)
end

for place, name in ipairs(group) do
    local user = players.get(ids[name])
    players.wait_for_place(user, SQUARE + APART * place)
    for _, each in ipairs(group) do turns.of(each)(function() end) end
    if user.IsLocalPlayer then
        skills.wait_until_ready()
        play.hold "Q"
        if name ~= "shoes" then play.release "Q" end
    end
    local seen = sights[name](user) or Vector3.Zero
    local users = turns.of(name)(function() return { seen.X, seen.Y, seen.Z } end)
    assert((seen - Vector3(unpack(users))):Length() < 0.5, name .. " is seen elsewhere than by its user")
    skills.wait_until_nothing_is_left()
end
for _, name in ipairs(group) do turns.of(name)(function() end) end
