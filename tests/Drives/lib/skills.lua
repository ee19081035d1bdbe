-- Active skills: choosing one in the lobby, its key, and what it leaves in the world.
local play, find = require "lib/play", require("reflection").find

local Slot = find "Tavrin.Items.CharEqpItemType"
for _, name in ipairs { "Character.CharacterData", "Items.CharEqpItemArmor" } do find("Tavrin." .. name) end

local skills = {
    SPRINT = 60201001, SHIELD = 60201002, SHOES = 60201003, UPDRAFT = 60203001, PORTAL = 60203002, CAMOUFLAGE = 60204001,
    BUTTON = "ControlPlayerView/ActionGroup/SkillBtn",
    -- That of Blink and the scout bird, which are no active skills.
    SECOND_BUTTON = "ControlPlayerView/BuffSkillBtn",
}

function skills.choose(id)
    play.click "LobbyView/content/menu/skills"
    play.click("SkillsView/panel/active/" .. id)
    play.click "SkillsView/panel/close"
end

function skills.back_to_lobby()
    require("Battle").leave()
    play.gone "ControlPlayerView"
    play.widget "LobbyView"
end

function skills.wait_until_ready()
    play.widget(skills.BUTTON)
    play.wait_for("the skill to be ready", function()
        return not play.find(skills.BUTTON .. "/Mask") and not play.find(skills.BUTTON .. "/UseMask")
    end)
end

-- What is shown below an object, at any depth, with this in its name.
function skills.shown_on(object, name)
    for i = 0, object.Transform.ChildCount - 1 do
        local child = object.Transform:GetChild(i).SceneObject
        local found = child.Active and (child.Name:find(name, 1, true) and child or skills.shown_on(child, name))
        if found then return found end
    end
end

function skills.entity()
    return Engine.Scenes.FindObject "SkillEntity"
end

function skills.wait_for_effect(name)
    return play.wait_for(name, function() return skills.entity() and skills.shown_on(skills.entity(), name) end)
end

function skills.wears_bush(player)
    return player.CharData:GetEqpDataOrin(Slot.Special) ~= nil
end

function skills.wait_until_nothing_is_left()
    play.wait_for("the skill's objects to go", function()
        return not (skills.entity() or Engine.Scenes.FindObject "SkillHandObj" or Engine.Scenes.FindObject "SkillArc")
    end)
end

return skills
