-- Two friends give the same team code, each as he writes it and in his own language. Ann is quick, and waits for Bob, who is asked along: he
-- says no at first, and yes when she asks anew. The next time she goes without him. In both modes the test kills Bob's client and starts it again; it then runs this script anew, without the turns that he
-- has had.
local arena, lobby, play = require "lib/arena", require "lib/lobby", require "lib/play"
local players, talk, turns = require "lib/players", require "lib/talk", require "lib/turns"
local Battle = require "Battle"

local ann, bob = turns.of "ann", turns.of "bob"
local CODE, MATES = "LobbyView/content/team/code", "LobbyView/content/team/mates"
local PLAY = "LobbyView/content/modes/Survival/play"
local HAS_LEFT, LOST_LINE, IS_BACK, RETURN_QUESTION = 6058, 6059, 6068, 6001
local DEADLY, LAST_WORDS = -1000, "小心钟楼"
local typed = Drive.Player == "ann" and "Tigers " or "tigers"

local function says(text, name) return (Texts.get(text):gsub("{0}", name)) end

-- His client is killed once for each mode, and comes back to the battle.
local function crash_in(mode)
    if not Drive.ReadNote("killed in " .. mode) then
        play.tell("may be killed in " .. mode)
        play.wait_for("the end", function() end)
    end
    lobby.confirm(RETURN_QUESTION)
end

if Drive.Player == "bob" then require("Settings").set_language "简体中文" end
play.widget "LobbyView"
local name = { ann = ann(gGame.player.name), bob = bob(gGame.player.name) }
local INVITATION = name.ann .. " 想和你一起玩生存。要加入吗？"
local function give_code()
    play.click(CODE)
    Engine.Input.FeedText(typed)
end
ann(give_code)
bob(give_code)
bob(function() play.wait_for_text(MATES, says(6050, name.ann)) end)

ann(function()
    play.wait_for_text(MATES, says(6050, name.bob))
    play.shot "friends"
    play.click(PLAY)
    play.wait_for_text("MatchView/box/state", says(6054, name.bob))
    play.shot "waits"
end)
bob(function()
    play.wait_for_text("MessageView/box/text", INVITATION)
    play.click "MessageView/box/buttons/cancel"
end)
ann(function()
    play.wait_for_text("MatchView/box/state", says(6066, name.bob))
    play.click "MatchView/box/cancel"
    play.click(PLAY)
end)
bob(function() lobby.confirm(INVITATION) end)
local function enter()
    lobby.wait_for_battle()
    return players.me().CharData.TeamId
end
local team = ann(enter)
assert(bob(enter) == team, "they are in two teams")

-- He crashes, and is back. Then he dies, and still writes to her.
bob(function()
    crash_in "Survival"
    assert(enter() == team)
end)
bob(function()
    local me = players.me()
    lobby.wait_for_end_of_warm_up()
    players.wait_for_state(me, "Alive")
    play.wait_for("his death", function() return play.find "WatchBattleView" end, function()
        if not me.Actor.Died then me.CharDataOwner:Cmd_testChangeHp(DEADLY) end
        play.pass(0.5)
    end)
    talk.open "QuickTalk"
    talk.write(LAST_WORDS)
end)
ann(function()
    talk.open "HistoryTalk"
    talk.wait_for_row(LAST_WORDS)
end)

-- He reads his result until she asks him along to another mode.
local function leave()
    if Drive.Player == "bob" then Battle.settle() else Battle.leave() end
    play.widget "LobbyView"
    assert(play.widget(CODE):Get(Engine.InputField).Text == typed, "the code is forgotten")
end
ann(leave)
bob(leave)
bob(function() play.wait_for_text(MATES, says(6050, name.ann)) end)
ann(function()
    play.wait_for_text(MATES, says(6050, name.bob))
    play.click(PLAY)
    play.click "MatchView/box/go"
    lobby.wait_for_battle()
end)
bob(function() play.wait_for_text(MATES, says(6052, name.ann)) end)

-- Now a Team battle. Bob makes up his mind after forty seconds.
local FIGHT = "LobbyView/content/modes/Team battle/play"
local read = {} -- the lines that have floated by
local function read_lines()
    local line = play.find "FlowMsgView/text"
    if line then read[line:Get(Engine.Text).Value] = true end
end
local function wait_to_read(text, who)
    play.wait_for("the news of " .. who, function() return read[says(text, who)] end, read_lines)
end
local function wait_for_fight()
    lobby.wait_for_battle()
    play.wait_for("the battle to begin", function() return arena.mode().battleHasBegin end)
    return players.me().CharData.TeamId
end
ann(function()
    Battle.leave()
    play.widget "LobbyView"
    play.click(FIGHT)
end)
bob(function()
    play.wait_for_text(MATES, name.ann .. " 在等待比赛")
    play.pass(40)
    play.wait_for_text("ResultView/box/invitation", name.ann .. " 想和你一起玩团队竞技。要加入吗？")
    play.click "ResultView/box/again"
end)
local hers = ann(wait_for_fight)
assert(bob(wait_for_fight) == hers, "they are enemies")

-- He leaves, and comes back to her. Then his program is killed, and he comes back once more.
bob(function()
    Battle.quit()
    play.wait_for_text(MATES, name.ann .. " 在战斗中")
end, read_lines)
ann(function() wait_to_read(HAS_LEFT, name.bob) end)
assert(bob(function()
    play.click(FIGHT)
    return wait_for_fight()
end, read_lines) == hers, "he has not come back to her")
ann(function()
    wait_to_read(IS_BACK, name.bob)
    read = {}
end)
bob(function()
    crash_in "Team battle"
    assert(wait_for_fight() == hers)
end, read_lines)
ann(function()
    wait_to_read(LOST_LINE, name.bob)
    wait_to_read(IS_BACK, name.bob)
end)
