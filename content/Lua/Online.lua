-- The link to a lobby server: who we are there, and battles against others.
local pb = require "pb"

local Online = { is_connected = false }

local HEARTBEAT = 10 -- seconds

local client = TcpSocket.TcpSocketClient.GetInstance()
local waiting, serial = {}, 0 -- tasks that wait for a reply, by the number of their request
local is_loaded

local function load_protocol()
    if is_loaded then return end
    is_loaded = true
    for _, name in ipairs { "cmdpkg", "cmd", "enum", "db", "game", "matchbattle" } do
        pb.load(Util.LoadPbFile(Util.GetProtoBytesPath() .. name .. ".bytes"))
    end
end

-- Sends a request and waits for its reply; nil when the server refuses, or is gone.
local function ask(name, message)
    serial = serial + 1
    waiting[serial] = coroutine.running()
    client:Send(pb.encode("cmdpkg.CmdPacket", {
        Head = { Cmd = pb.enum("md.GAME_CMD", "GAME_CMD_" .. name:upper()), Serial = serial },
        Body = pb.encode("md." .. name, message or {}),
    }))
    local reply = coroutine.yield()
    return reply and pb.decode("md." .. name .. "Rsp", reply)
end

local function set_connected(is_connected)
    Online.is_connected = is_connected
    LuaEventCenter.fire "LOBBY_LINK_CHANGE"
end

local function log_in()
    local login = ask "Hello" and ask("Login", { OpenID = gGame.player.local_id() })
    local role = login and ask "GetRole"
    if role and not role.RoleInfo then
        local name = ask "RandRoleName"
        role = name and ask("CreateRole", { RoleName = name.RoleName })
    end
    if not role then return client:CallCloseSocket() end
    gGame.player.log_in(login.UID, role.RoleInfo)
    set_connected(true)
    repeat Task.wait(HEARTBEAT) until gGame.player.role ~= role.RoleInfo or not ask "Heartbeat"
end

local function on_closed()
    local tasks = waiting
    waiting = {}
    gGame.player.log_out()
    set_connected(false)
    for _, task in pairs(tasks) do Task.resume(task) end
end

local function on_message(bytes)
    local packet = pb.decode("cmdpkg.CmdPacket", bytes)
    local task = waiting[packet.Head.Serial]
    if not task then return end
    waiting[packet.Head.Serial] = nil
    Task.resume(task, packet.Head.StatusCode == 0 and packet.Body or nil)
end

local events = LuaFuncManager.Instance
events:addCustomListener("NetworkManager:onSocketConnect", function() Task.run(log_in) end)
events:addCustomListener("NetworkManager:onSocketDisconnect", on_closed)
events:addCustomListener("NetworkManager:onSocketException", on_closed)
events:addCustomListener("NetworkManager:onSocketReceiveMsg", on_message)

-- What comes of it shows in the event "LOBBY_LINK_CHANGE".
function Online.connect()
    if Online.is_connected then return end
    load_protocol()
    local server = Configs.DebugServerList[1]
    client:SendConnect(server.ServerIP, tonumber(server.ServerPort))
end

function Online.disconnect()
    client:CallCloseSocket()
end

-- Waits for others who want to play a mode, and gives the battle to join; nil when there is none.
function Online.find_battle(mode)
    local match = ask("DoMatch", { MatchNum = 1, MatchCode = { mode.Id .. "-" .. mode.MatchIDs[1] } })
    while match and match.Status ~= "MATCH_COMPLETED" do
        if match.Status == "MATCH_CANCELED" or match.Status == "MATCH_TIMEOUT" then return end
        Task.wait(1)
        match = ask("QueryMatch", { MatchRequestId = match.MatchRequestId })
    end
    return match and ask("JoinBattle", { GameServerSessionId = match.GameServerSessionId })
end

return Online
