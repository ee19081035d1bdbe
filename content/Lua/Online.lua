-- The link to the lobby server: who we are there, and what we ask of it. While it is down, it is tried again and again.
local log, pb = require "log", require "pb"
local Profile = require "Profile"

local Online = { is_connected = false } -- and `kills_to_win`, the lobby's own rule

local HEARTBEAT, PATIENCE, RETRY = 10, 8, 3 -- real seconds

local client = TcpSocket.TcpSocketClient.GetInstance()
local waiting, serial = {}, 0 -- the requests without a reply, by their number
local link -- a new table for each connection, so that what belonged to an older one ends
local is_wanted, next_try, tried_port = false, 0, nil
local is_replaced -- the player has logged in elsewhere, and has not come back yet
local refusal -- why the lobby has not let the player in, if it gives a reason
local is_loaded
local UNREACHABLE_TEXT, ELSEWHERE_TEXT, OFFLINE_TEXT, OTHER_VERSION_TEXT, NO_ANSWER = 6056, 6057, 6000, 6067, "no answer"
local was_reached -- whether this lobby has ever answered
local is_logged, is_told = {}, {} -- what the log and the player know already, by the rows of the texts
local boxes = {} -- what the player is told of a link that is down; gone when it is back
local BuildMark = require("reflection").find "Tavrin.Content.BuildMark"

local function load_protocol()
    if is_loaded then return end
    is_loaded = true
    local files = Util.ListPbFiles()
    for i = 0, files.Count - 1 do pb.load(Util.LoadPbFile(files:get_Item(i))) end
end

local function on_closed()
    local requests, was_connected = waiting, Online.is_connected
    waiting, link, Online.is_connected = {}, nil, false
    next_try = Engine.Time.Wall + RETRY
    if was_connected then gGame.player.log_out() end
    LuaEventCenter.fire "LOBBY_LINK_CHANGE"
    for _, request in pairs(requests) do Task.resume(request.task) end
end

local function show_until_back(text)
    boxes[#boxes + 1] = ViewHelper.showMessageView(text)
end

-- Once in the log, and once on the screen as soon as the lobby's screen is there. Gives the text.
local function tell(row, ...)
    local parts = { [0] = LobbyAccess.Host, ... }
    local text = Texts.get(row):gsub("{(%d)}", function(number) return parts[tonumber(number)] end)
    if not is_logged[row] then log.warning(text) end
    is_logged[row] = true
    if not is_told[row] and ViewHelper.getShowViewObj(ViewType.LobbyView) then
        is_told[row] = true
        show_until_back(text)
    end
    return text
end

local function close(why)
    if not link then return end
    if link.deadline then
        refusal = nil
        if not was_reached and not LobbyAccess.IsOwn then tell(UNREACHABLE_TEXT, why or NO_ANSWER) end -- one's own may just take its time
    end
    client:CloseSocket()
    on_closed()
end

-- Sends a request and lets the task wait. Gives the reply and its options; nil when the server is gone, or refuses:
-- then the third value is its reason, if it gives one.
function Online.ask(name, message, options)
    if not link or not client:IsConnected() then return end
    serial = serial + 1
    waiting[serial] = { task = coroutine.running(), deadline = Engine.Time.Wall + PATIENCE }
    client:Send(pb.encode("cmdpkg.CmdPacket", {
        Head = { Cmd = pb.enum("md.GAME_CMD", "GAME_CMD_" .. name:upper()), Serial = serial, Options = options },
        Body = pb.encode("md." .. name, message or {}),
    }))
    local packet = coroutine.yield()
    if not packet then return end
    if packet.Head.StatusCode == 0 then return pb.decode("md." .. name .. "Rsp", packet.Body or ""), packet.Head.Options end
    -- The player has logged in elsewhere. Coming back unasked would throw him out there.
    if packet.Head.StatusCode == pb.enum("md.STATUS_CODE", "ERR_ALREALY_LOGIN") and is_wanted then
        Online.disconnect()
        is_replaced = true
        local show = ViewHelper.getShowViewObj(ViewType.LobbyView) and show_until_back or ViewHelper.showFlowMsg
        show(Texts.get(ELSEWHERE_TEXT))
        return
    end
    local reason = (packet.Head.Options or {}).reason
    if reason and reason ~= refusal then log.info(("The lobby refuses %s: %s"):format(name, reason)) end
    return nil, nil, reason
end

-- The backend tells a battle's server what it was sent last.
function Online.send_profile()
    return Online.ask("GetBattleDataInfo", {}, { Profile = Profile.to_json() })
end

local function log_in()
    local own = link
    local login, options, reason, is_in, _
    local hello = Online.ask "Hello"
    if hello then own.deadline, was_reached = nil, true end
    if hello and hello.Version ~= BuildMark.Text then
        reason = tell(OTHER_VERSION_TEXT, hello.Version, BuildMark.Text)
    elseif hello then
        login, options, reason = Online.ask("Login", { Token = LobbyAccess.Secret() }, { Version = BuildMark.Text })
    end
    if login then is_in, _, reason = Online.send_profile() end
    if link == own then refusal = reason end
    if not is_in then return link == own and close() end
    gGame.player.log_in(login.UID, LobbyAccess.Backend(options.Backend), options.Token)
    Online.is_connected, Online.kills_to_win = true, tonumber(options.KillsToWin)
    for _, box in ipairs(boxes) do ViewHelper.take_back(box) end
    boxes = {}
    LuaEventCenter.fire "LOBBY_LINK_CHANGE"
    repeat Task.wait(HEARTBEAT) until link ~= own or not Online.ask "Heartbeat"
end

local function on_message(bytes)
    local packet = pb.decode("cmdpkg.CmdPacket", bytes)
    if packet.Head.Cmd == pb.enum("md.GAME_CMD", "GAME_CMD_NOTICECHATMESSAGE") then
        return LuaEventCenter.fire("LOBBY_CHAT_MESSAGE", pb.decode("md.NoticeChatMessage", packet.Body).Message, packet.Head.Options.Name)
    end
    local request = waiting[packet.Head.Serial]
    if not request then return end
    waiting[packet.Head.Serial] = nil
    Task.resume(request.task, packet)
end

local function try()
    load_protocol()
    link, tried_port = { deadline = Engine.Time.Wall + PATIENCE }, LobbyAccess.Port
    client:SendConnect(LobbyAccess.Host ~= "" and LobbyAccess.Host or nil, LobbyAccess.Port)
end

local function watch()
    local now = Engine.Time.Wall
    if link and link.deadline and now > link.deadline then close() end
    for _, request in pairs(waiting) do
        if now > request.deadline then
            close()
            break
        end
    end
    if is_wanted and not link and LobbyAccess.Port ~= 0 and (now >= next_try or LobbyAccess.Port ~= tried_port) then try() end
end

local function on_connect()
    if not link then return end
    link.deadline = Engine.Time.Wall + PATIENCE -- for its first answer
    Task.run(log_in)
end

local events = LuaFuncManager.Instance
events:addCustomListener("NetworkManager:onSocketConnect", on_connect)
events:addCustomListener("NetworkManager:onSocketDisconnect", close)
events:addCustomListener("NetworkManager:onSocketException", close)
events:addCustomListener("NetworkManager:onSocketReceiveMsg", on_message)
require("frame").each(watch)

LuaEventCenter.on("PROFILE_CHANGE", function()
    if Online.is_connected then Task.run(Online.send_profile) end
end)

-- What comes of it shows in the event "LOBBY_LINK_CHANGE".
function Online.connect()
    is_wanted, next_try, is_replaced = true, 0, false
end

-- Why there is no lobby, and what helps.
function Online.offline_text()
    return is_replaced and ELSEWHERE_TEXT or refusal or OFFLINE_TEXT
end

function Online.say_offline()
    show_until_back(Online.offline_text())
end

-- While there is no link: whether it is tried again.
function Online.comes_back()
    return is_wanted
end

function Online.disconnect()
    is_wanted = false
    if link then link.deadline = nil end -- nobody waits for it any more
    close()
end

return Online
