-- Ann and Bob are a team and talk. Cy, their enemy, hears none of it, but can write to Ann as a friend.
local lobby, play, players, turns = require "lib/lobby", require "lib/play", require "lib/players", require "lib/turns"
local Battle, Friends = require "Battle", require "Friends"
local find = require("reflection").find

local Talk, Line = find "Tavrin.Social.BattleTalkManager", find "Tavrin.Social.BattleTalkInfo"
local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"

local DUO, COOLDOWN = 10, "ControlPlayerView/chatBgBtn/Mask"
local PANEL = "ControlPlayerView/TalkSubView/"
local ROWS = PANEL .. "MsgScrollView/Viewport/content"
local LINES = { "wait at the bell tower, I will bring the ammunition and two bandages", "我在钟楼等你" }

local function text_of(row)
    return row:Find("Text"):Get(Engine.Text).Value
end

local function row_with(words)
    return play.wait_for("a row with " .. words, function()
        for _, row in ipairs(play.children(ROWS)) do
            if text_of(row):find(words, 1, true) then return row end
        end
    end)
end

local function open(tab)
    play.gone(COOLDOWN)
    play.tap "Enter"
    play.click(PANEL .. "Tab/" .. tab)
end

local function write(text)
    Engine.Input.FeedText(text)
    play.tap "Enter"
end

lobby.wait_until_online()
Battle.play(Configs.BattleModel[Battle.SURVIVAL], DUO, Drive.Player == "cy" and "" or "friends")
lobby.wait_for_battle()
local me = players.me()
players.wait_for_state(me, "Alive")
local bobs_id = bob(function() return me.NetId end)
local anns_uid = ann(function() return gGame.player.id end)
cy(function() end)

local phrase = ann(function()
    local forged = Line.New()
    forged.m_PlayerNetId, forged.m_Content = bobs_id, "forged"
    me.SyncNetComp:Cmd_ReceiveTeamMsgServer(me.CharData.TeamId, Talk._SerializeItem(forged))

    for i, line in ipairs(LINES) do
        open "QuickTalk"
        local place = me.Transform.Position
        play.hold "W"
        play.pass(0.5)
        play.release "W"
        assert(math.abs(me.Transform.Position.X - place.X) + math.abs(me.Transform.Position.Z - place.Z) < 0.05, "typing moved her")
        write(line)
        play.pass(0.5)
        play.shot("line" .. i)
    end
    open "QuickTalk"
    play.shot "phrases"
    local row = play.children(ROWS)[3]
    local words = text_of(row)
    play.click(row)
    play.shot "said"
    return words
end)

bob(function()
    open "HistoryTalk"
    for _, words in ipairs { LINES[1], LINES[2], phrase } do row_with(words) end
    assert(#play.children(ROWS) == 3, "the forged line has come too")
    play.shot "history"
end)

cy(function()
    open "HistoryTalk"
    assert(#play.children(ROWS) == 0, "he hears their team")
    play.click(PANEL .. "Tab/FriendTalk")
    Friends.send(anns_uid, "good luck")
end)
ann(function()
    play.wait_for_text("ControlPlayerView/chatBgBtn/redPointNode/imgBg/labNum", "1")
    open "FriendTalk"
    play.click(row_with "good luck")
    write "你也是"
    row_with "你也是"
    play.shot "friends"
end)
cy(function() row_with "你也是" end)
