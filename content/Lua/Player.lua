-- Who plays. Without a lobby server it is whoever sits at this machine.
local Profile = require "Profile"

local player = {}
gGame = { player = player }

local function set_backend(address, token)
    CharacterDataManager.instance:SetGoServerIp(address)
    CharacterDataManager.instance:SetHttpToken(token)
end

-- What analytics and crash reports say of him.
function player.introduce()
    DotHelper.InitUserData(player.GetPlayerNetId())
    DotHelper.role_name = player.name()
    DotHelper.system = Engine.Device.SystemName
    DotHelper.SetUserProperties()
end

function player.log_in(id, backend, token)
    player.id = id
    player.introduce()
    set_backend(backend, token)
end

function player.log_out()
    player.id = nil
    set_backend("", "")
end

-- Tells the battle how often he has fought in its mode.
function player.push_rounds(mode)
    local rounds = Profile.fights(mode)
    CharacterDataManager.instance.HasFought = false
    CharacterDataManager.instance:SetRoundCount(rounds)
    CharacterDataManager.instance:SetGreenHandData(rounds < CharacterDataManager.GuidedBattles)
end

function player.name()
    return Profile.get().Name
end

-- The program asks for these two.
function player.GetPlayerNetId()
    return player.id or "local"
end

function player.GetPlayerSex()
    return Profile.get().Sex
end

LuaEventCenter.on("PROFILE_CHANGE", player.introduce)

return player
