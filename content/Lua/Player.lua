-- Who plays. Without a lobby server it is whoever sits at this machine.
local player = {}

gGame = { player = player }

-- The same on every start, and never empty.
local function local_id()
    local id = Cache.GetString "LocalPlayerId"
    if not id or id == "" then
        id = string.format("local-%08x", Engine.Randoms.Range(0, 0x7fffffff))
        Cache.SetString("LocalPlayerId", id)
    end
    return id
end

function player.GetPlayerNetId()
    return player.id or local_id()
end

function player.GetPlayerSex()
    return player.sex or 1
end

function player.name()
    return player.role_name or Texts.get(2014)
end

return player
