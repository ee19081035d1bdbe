-- What there is to wear, and how a choice changes the profile.
local Profile = require "Profile"

local Wardrobe = { OUTFITS = PlayerLimits.Outfits, BACK = 8 } -- BACK and the three below are values of AvatarPartType

local BODY, FACE, SUIT = 0, 2, 10
local BOTS_ALONE = 2 -- of Avatar.CreateGive
local PLAIN_RIFLE = 10101001

local function filtered(ids, is_wanted)
    local kept = {}
    for _, id in ipairs(ids) do
        if is_wanted(id) then kept[#kept + 1] = id end
    end
    return kept
end

local function holds(ids, wanted)
    return #filtered(ids, function(id) return id == wanted end) > 0
end

local function part_of(id) return Configs.Avatar[id].Part end

-- Rows of the table Avatar, from head to toe. Armour and bags come after the suits, and are found in a battle.
function Wardrobe.clothes()
    local ids = filtered(ConfigKeys.Avatar, function(id)
        return part_of(id) ~= BODY and part_of(id) ~= FACE and part_of(id) <= SUIT and Configs.Avatar[id].CreateGive ~= BOTS_ALONE
    end)
    table.sort(ids, function(a, b) return part_of(a) < part_of(b) or part_of(a) == part_of(b) and a < b end)
    return ids
end

-- What the chosen outfit has on over the plain clothes. A stored profile may name what no longer exists.
function Wardrobe.pieces()
    local profile = Profile.get()
    local stored = profile.Outfits[profile.Outfit + 1]
    return filtered(type(stored) == "table" and stored or {}, function(id) return Configs.Avatar[id] end)
end

-- The plain clothes, and then the pieces. Of two for one part, the last counts.
function Wardrobe.outfit()
    local ids = {}
    for _, entry in ipairs(Configs.GlobalBaseConfig[Profile.get().Sex == 2 and 2 or 1].Para) do -- the plain clothes, as "part_id"
        ids[#ids + 1] = tonumber(entry:match "%d+$")
    end
    for _, id in ipairs(Wardrobe.pieces()) do ids[#ids + 1] = id end
    return ids
end

-- By part: the row that is seen there.
local function worn()
    local ids = {}
    for _, id in ipairs(Wardrobe.outfit()) do ids[part_of(id)] = id end
    return ids[SUIT] and { [SUIT] = ids[SUIT] } or ids
end

function Wardrobe.wears(id)
    return worn()[part_of(id)] == id
end

-- Puts a piece on, or takes it off again. A suit would cover it, and goes.
function Wardrobe.toggle_piece(id)
    local pieces = filtered(Wardrobe.pieces(), function(other) return part_of(other) ~= part_of(id) and part_of(other) ~= SUIT end)
    if not Wardrobe.wears(id) then pieces[#pieces + 1] = id end
    local profile = Profile.get()
    profile.Outfits[profile.Outfit + 1] = pieces
    Profile.set("Outfits", profile.Outfits)
end

-- Rows of the table Weapon that are another look of a gun.
function Wardrobe.skins()
    return filtered(ConfigKeys.Weapon, function(id) return Configs.Weapon[id].WeaponLink ~= id and Configs.Weapon[id].WeaponLink ~= 0 end)
end

function Wardrobe.has_skin(id)
    return holds(Profile.get().WeaponSkins, id)
end

-- A gun has one skin at most.
function Wardrobe.toggle_skin(id)
    local gun = Configs.Weapon[id].WeaponLink
    local skins = filtered(Profile.get().WeaponSkins, function(other) return Configs.Weapon[other] and Configs.Weapon[other].WeaponLink ~= gun end)
    if not Wardrobe.has_skin(id) then skins[#skins + 1] = id end
    Profile.set("WeaponSkins", skins)
end

-- What the figure holds in the lobby: the skin that was chosen last.
function Wardrobe.shown_weapon()
    local skins = filtered(Profile.get().WeaponSkins, function(id) return Configs.Weapon[id] end)
    return skins[#skins] or PLAIN_RIFLE
end

function Wardrobe.has_motion(id)
    return holds(Profile.get().Motions, id)
end

-- Those that are taken along, in the order of the table Expression_Action.
function Wardrobe.motions()
    return filtered(ConfigKeys.Expression_Action, Wardrobe.has_motion)
end

-- The player's own figure shows how it looks.
function Wardrobe.motion_picture(id)
    return "emoteIcon/" .. Configs.Expression_Action[id].Icon .. (Profile.get().Sex == 2 and "_she" or "")
end

function Wardrobe.toggle_motion(id)
    Profile.set("Motions", filtered(ConfigKeys.Expression_Action, function(other) return Wardrobe.has_motion(other) ~= (other == id) end))
end

return Wardrobe
