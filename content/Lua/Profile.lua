-- What a player is and has chosen. His own machine keeps it, so it follows him into a friend's lobby.
local cjson = require "cjson.safe"

local Profile = {}

local KEY = "Profile"
local chosen, text -- and how the store has it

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
        Rounds = 0, -- that had a result
        Fights = {}, -- in how many battles he has fought, by mode: a new player is led through his first
        Friends = {}, -- their ids
        FriendNames = {}, -- by id, as they were when he last met them
    }
end

local function store()
    text = cjson.encode(chosen)
    Cache.SetString(KEY, text)
end

-- What another version of the game keeps here stays.
local function load()
    text = Cache.GetString(KEY) or ""
    local stored, is_whole = cjson.decode(text), true
    chosen = type(stored) == "table" and stored or {}
    -- An older version counted all modes together.
    if type(chosen.Fights) ~= "table" and type(chosen.Rounds) == "number" then chosen.Fights = { ["1001"] = chosen.Rounds, ["1003"] = chosen.Rounds } end
    for key, value in pairs(new()) do
        if type(chosen[key]) ~= type(value) then chosen[key], is_whole = value, false end
    end
    if chosen.Sex ~= 2 then chosen.Sex = 1 end
    if not is_whole then store() end -- two windows that wrote whatever they read would never end
end

-- Read it freely; change it with Profile.set.
function Profile.get()
    if not chosen then load() end
    return chosen
end

function Profile.set(key, value)
    Profile.get()[key] = value
    store()
    LuaEventCenter.fire "PROFILE_CHANGE"
end

function Profile.fights(mode)
    return Profile.get().Fights[tostring(mode.Id)] or 0
end

function Profile.count_fight(mode)
    local fights = Profile.get().Fights
    fights[tostring(mode.Id)] = Profile.fights(mode) + 1
    Profile.set("Fights", fights)
end

-- Angle brackets would be tags in other players' texts. An empty name changes nothing.
function Profile.rename(text)
    local name = text:gsub("[<>%c]", ""):match "^%s*(.-)%s*$"
    if name ~= "" then Profile.set("Name", name) end
end

function Profile.to_json()
    return cjson.encode(Profile.get())
end

-- Another window of the same player may have changed it.
local renewals = Engine.DeviceStore.Renewals
require("frame").each(function()
    if Engine.DeviceStore.Renewals == renewals then return end
    renewals = Engine.DeviceStore.Renewals
    if not chosen or Cache.GetString(KEY) == text then return end
    load()
    LuaEventCenter.fire "PROFILE_CHANGE"
end)

return Profile
