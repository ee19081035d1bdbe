-- Ann and Bob are a team and talk. Cy, their enemy, hears none of it, but can write to Ann as a friend.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local talk, turns = require "lib/talk", require "lib/turns"
local Battle = require "Battle"
local find = require("reflection").find

local Talk, Line = find "Tavrin.Social.BattleTalkManager", find "Tavrin.Social.BattleTalkInfo"
local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"

local DUO = 10
local LINES = { "wait at the bell tower, I will bring the ammunition and two bandages", "我在钟楼等你" }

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
        talk.open "QuickTalk"
        local place = me.Transform.Position
        play.hold "W"
        play.pass(0.5)
        play.release "W"
        assert(math.abs(me.Transform.Position.X - place.X) + math.abs(me.Transform.Position.Z - place.Z) < 0.05, "typing moved her")
        talk.write(line)
        play.pass(0.5)
        play.shot("line" .. i)
    end
    talk.open "QuickTalk"
    play.shot "phrases"
    local row = play.children(talk.ROWS)[3]
    local words = talk.text_of(row)
    play.click(row)
    play.shot "said"
    return words
end)

bob(function()
    talk.open "HistoryTalk"
    for _, words in ipairs { LINES[1], LINES[2], phrase } do talk.wait_for_row(words) end
    assert(#play.children(talk.ROWS) == 3, "the forged line has come too")
    play.shot "history"
end)

cy(function()
    talk.open "HistoryTalk"
    assert(#play.children(talk.ROWS) == 0, "he hears their team")
    play.click(talk.PANEL .. "Tab/FriendTalk")
    FriendController.instance:addFriend(anns_uid, "Ann")
    play.click(talk.wait_for_row "Write to Ann")
    talk.write "good luck"
end)
ann(function()
    play.wait_for_text("ControlPlayerView/chatBgBtn/redPointNode/imgBg/labNum", "1")
    talk.open "FriendTalk"
    play.click(talk.wait_for_row "good luck")
    talk.write "你也是"
    talk.wait_for_row "你也是"
    play.shot "friends"
end)
cy(function() talk.wait_for_row "你也是" end)
