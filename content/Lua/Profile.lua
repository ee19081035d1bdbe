-- What a player is and has chosen. His own machine keeps it, so it follows him into a friend's lobby.
local cjson = require "cjson.safe"

local Profile = {}

local KEY = "Profile"
local chosen

local function new()
    return {
        Name = Texts.get(2014) .. Engine.Randoms.Range(100, 1000),
        Sex = 1,
        Outfit = 0, -- counted from 0
        Outfits = { -- what each has on over the plain clothes: rows of the table Avatar
            {}, -- nothing: the plain clothes are GlobalBaseConfig 1 and 2
            { 50001001, 50001002, 50001003, 50001004 }, -- a tourist
            { 50001008, 50001005, 50001006, 50001007 }, -- ready for wind and rain
            { 50100001 }, -- the rooster
        },
        WeaponSkins = {},
        Motions = { unpack(ConfigKeys.Expression_Action) },
        ActiveSkill = 60201001, -- Sprint
        PassiveSkills = { 60121001, 60121006, 60121010 }, -- Quick hands, Hunter, Gas mask
        Home = {}, -- by slot, as a text: the suite that stands on it
        HasSeenHome = false,
        Rounds = 0,
        Friends = {}, -- their ids
    }
end

-- Read it freely; change it with Profile.set.
function Profile.get()
    if chosen then return chosen end
    chosen = new()
    local stored = cjson.decode(Cache.GetString(KEY) or "")
    for key, value in pairs(type(stored) == "table" and stored or {}) do
        if type(value) == type(chosen[key]) then chosen[key] = value end
    end
    if chosen.Sex ~= 2 then chosen.Sex = 1 end
    Cache.SetString(KEY, Profile.to_json())
    return chosen
end

function Profile.set(key, value)
    Profile.get()[key] = value
    Cache.SetString(KEY, Profile.to_json())
    LuaEventCenter.fire "PROFILE_CHANGE"
end

-- Angle brackets would be tags in other players' texts. An empty name changes nothing.
function Profile.rename(text)
    local name = text:gsub("[<>%c]", ""):match "^%s*(.-)%s*$"
    if name ~= "" then Profile.set("Name", name) end
end

function Profile.to_json()
    return cjson.encode(Profile.get())
end

return Profile
