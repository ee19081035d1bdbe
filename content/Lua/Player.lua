-- Who plays. Without a lobby server it is whoever sits at this machine.
local player = {}

gGame = { player = player }

-- The same on every start, and never empty.
function player.local_id()
    local id = Cache.GetString "LocalPlayerId"
    if not id or id == "" then
        id = "local-" .. Engine.Randoms.Range(100000000, 999999999)
        Cache.SetString("LocalPlayerId", id)
    end
    return id
end

function player.log_in(id, role)
    player.id, player.role = id, role
end

function player.log_out()
    player.id, player.role = nil, nil
end

function player.name()
    return player.role and player.role.RoleName or Texts.get(2014)
end

-- The program asks for these two.
function player.GetPlayerNetId()
    return player.id or player.local_id()
end

function player.GetPlayerSex()
    return player.role and player.role.Sex == "FEMAILE" and 2 or 1
end

return player
