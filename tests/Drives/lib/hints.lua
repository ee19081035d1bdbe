-- The hints for a new player, as he sees them.
local frame, play, find = require "frame", require "lib/play", require("reflection").find

local Characters = find "Tavrin.Character.CharacterManager"
for _, name in ipairs { "Character.CharacterActor", "Home.GuidanceManager", "Home.GuidanceCase", "Home.GuideType" } do find("Tavrin." .. name) end

local PANELS = { "GuideCommon", "GuideCommonBelow", "GuideCommonUp", "GuideCommonRight" }

local hints, seen, last = {}, nil, nil

-- The name of the one that shows, or nil.
function hints.current()
    local me = Characters.GetLocalCharacter()
    local manager = me and me.Actor and me.Actor.m_GuidanceManager
    return manager and manager.Current and tostring(manager.Current.GuideType)
end

local function note()
    local hint = hints.current()
    if hint and hint ~= last then
        assert(not seen[hint], hint .. " has come twice")
        seen[hint], seen[#seen + 1] = true, hint
    end
    last = hint
    local panels = 0
    for _, name in ipairs(PANELS) do
        if play.find("ControlPlayerView/recGuide/" .. name) then panels = panels + 1 end
    end
    assert(panels <= 1, "several hints show at once")
end

-- Begins a list of those that show from now on; each is a key of it too. One that comes twice, or two at once, fail the drive.
function hints.watch()
    if not seen then frame.each(note) end
    seen = {}
    return seen
end

function hints.look_around()
    Engine.Input.FeedLook(Engine.Vector2(40, 0))
    play.frames(3)
end

return hints
