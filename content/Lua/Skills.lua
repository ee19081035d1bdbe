-- The skills that a player takes into a battle: one active one, and passive ones. All are rows of RoleSkills.
local Profile = require "Profile"

local Skills = { MOST_PASSIVE = PlayerLimits.PassiveSkills }

local KEY_TRIGGER = 0 -- of a buff that waits for the key of the active buff skill

local function all(is_active)
    local ids = {}
    for _, id in ipairs(ConfigKeys.RoleSkills) do
        if (Configs.RoleSkills[id].IsActSkill == 1) == is_active then ids[#ids + 1] = id end
    end
    return ids
end

function Skills.active()
    return all(true)
end

function Skills.passive()
    return all(false)
end

-- The first row of SkillLevel for an active skill. The two tables meet in its name.
local function level_of(id)
    for _, level in ipairs(ConfigKeys.SkillLevel) do
        if Configs.SkillLevel[level].SkillNameKey == Configs.RoleSkills[id].SkillNameKey then return Configs.SkillLevel[level] end
    end
end

function Skills.cooldown_seconds(id)
    return Configs.ActiveSkill[level_of(id).BuffId].SkillCD[1] / 1000
end

-- A passive skill that does nothing until its key is pressed.
function Skills.has_key(id)
    local buff = Configs.Buff_Data[Configs.RoleSkills[id].BuffId]
    return buff ~= nil and buff.TriggerType == KEY_TRIGGER
end

-- Without what an older version has stored, and this one does not know.
function Skills.chosen_passive()
    local ids = {}
    for _, id in ipairs(Profile.get().PassiveSkills) do
        local row = Configs.RoleSkills[id]
        if row and row.IsActSkill ~= 1 and #ids < Skills.MOST_PASSIVE then ids[#ids + 1] = id end
    end
    return ids
end

local function place_of(id, ids)
    for place, each in ipairs(ids) do
        if each == id then return place end
    end
end

function Skills.is_chosen(id)
    return Profile.get().ActiveSkill == id or place_of(id, Skills.chosen_passive()) ~= nil
end

function Skills.choose_active(id)
    Profile.set("ActiveSkill", id)
end

-- Gives false when there is no room for another.
function Skills.toggle_passive(id)
    local ids = Skills.chosen_passive()
    local place = place_of(id, ids)
    if place then
        table.remove(ids, place)
    elseif #ids < Skills.MOST_PASSIVE then
        ids[#ids + 1] = id
    else
        return false
    end
    Profile.set("PassiveSkills", ids)
    return true
end

return Skills
