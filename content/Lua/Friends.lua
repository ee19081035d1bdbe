-- The players whom this one has asked to be his friends. His profile keeps them.
-- Their messages come through the lobby server, and show in the chat of this battle or the next.
local Online = require "Online"
local Profile = require "Profile"
local Team = require "Team"

local NOT_ONLINE_TEXT = 7128
local MOST_WAITING = 50

local is_receiving = true
local waiting = {} -- what came while there was no chat to show it; the newest last

local Friends = {}
FriendController = { instance = Friends } -- where the program looks for it

function Friends:has(id)
    for _, friend in ipairs(Profile.get().Friends) do
        if friend == id then return true end
    end
    return false
end

-- The chat's tab has a line for each friend, by which one writes to him.
local function offer_to_write(id)
    local name = Profile.get().FriendNames[id]
    if name then EventCenter.fireForLua("BATTLE_FRIEND_ADDED", id, name) end
end

-- Whoever has changed his name is offered by the new one.
local function learn_name(id, name)
    local names = Profile.get().FriendNames
    if not Friends:has(id) or names[id] == name then return end
    names[id] = name
    Profile.set("FriendNames", names)
end

function Friends:addFriend(id, name)
    if self:has(id) then return learn_name(id, name) end
    if not id or id == "" or id == gGame.player.id then return end
    local friends = Profile.get().Friends
    friends[#friends + 1] = id
    Profile.get().FriendNames[id] = name
    Profile.set("Friends", friends)
    offer_to_write(id)
end

local function has_chat()
    local hud = ViewHelper.getShowViewObj(ViewType.ControlPlayerView)
    return hud and not hud.IsDestroyed
end

local function show_waiting()
    if not has_chat() then return end
    for _, message in ipairs(waiting) do EventCenter.fireForLua("BATTLE_RECEIVE_FRIEND_MSG", message.id, message.name, message.text) end
    waiting = {}
end

local function show(id, name, text)
    if #waiting == MOST_WAITING then table.remove(waiting, 1) end
    waiting[#waiting + 1] = { id = id, name = name, text = text }
    show_waiting()
end

-- Lets the task wait. His own line shows once the lobby has taken it.
function Friends.send(id, text)
    if Online.ask("SendChatMessage", { Message = { ChatType = "CHAT_TYPE_FRIEND", ToUserId = id, MsgBody = text } }) then
        show(gGame.player.GetPlayerNetId(), gGame.player.name(), text)
    else
        ViewHelper.showFlowMsg(Texts.get(NOT_ONLINE_TEXT))
    end
end

LuaEventCenter.on("BATTLE_SEND_FRIEND_MSG", function(id, text)
    Task.run(function() Friends.send(id, text) end)
end)
LuaEventCenter.on("TEAM_CHANGE", function()
    for _, mate in ipairs(Team.mates) do learn_name(mate.Id, mate.Name) end
end)
LuaEventCenter.on("LOBBY_CHAT_MESSAGE", function(message, name)
    learn_name(message.FromUserId, name)
    if is_receiving or not has_chat() then show(message.FromUserId, name or "", message.MsgBody) end
end)
LuaEventCenter.on("BATTLE_RECEIVE_MSG_BOO", function(is_on) is_receiving = is_on end)
-- Each battle's switch begins switched on.
LuaEventCenter.on("SHOW_BATTLE_VIEW", function() is_receiving = true end)
LuaEventCenter.on("CLIENT_ON_START_GAME", function()
    for _, id in ipairs(Profile.get().Friends) do offer_to_write(id) end
    show_waiting()
end)

return Friends
