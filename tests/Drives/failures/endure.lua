-- A player who plays one Survival after another, whatever is killed meanwhile, and agrees to every message box.
-- No battle may end without a result or a text, and his profile must be what it was.
local lobby, play, Online, Profile = require "lib/lobby", require "lib/play", require "Online", require "Profile"

local CHINESE = "[\228-\233][\128-\191][\128-\191]"
local PROFILE_NOTE = "profile of " .. Drive.Player

-- A lost line to the server or the lobby, and a way back that has closed meanwhile.
play.expect_errors("连接被断开了", "socket异常", "这里连接不进去", "客户端不被允许连接到战斗服")

local function check_profile()
    local profile = Profile.get()
    local id, name, rounds = (Drive.ReadNote(PROFILE_NOTE) or ""):match "(.*)|(.*)|(.*)"
    assert(not id or id == gGame.player.id and name == profile.Name and profile.Rounds >= tonumber(rounds), "his profile is not what it was")
    Drive.WriteNote(PROFILE_NOTE, table.concat({ gGame.player.id, profile.Name, profile.Rounds }, "|"))
end

local function press(path)
    local button = play.find(path)
    if not (button and Drive.IsInReach(button)) then return false end
    play.click(button)
    return true
end

local is_owed_a_word, stood_in = false, nil

local function act()
    if play.find "MessageView" then
        local text = play.text "MessageView/box/text"
        assert(#text > 10 and not text:find(CHINESE), "he cannot read this: " .. text)
        if press "MessageView/box/buttons/confirm" then play.tell("reads: " .. text) end
        is_owed_a_word = false
    elseif play.find "ResultView" then
        is_owed_a_word = false
        press "ResultView/box/back"
    elseif play.find "LoadingView" or play.find "MatchView" then
        is_owed_a_word = true
    elseif play.find "ControlPlayerView" then
        is_owed_a_word = true
        local round = CharacterDataManager.instance.RoundId
        if round ~= stood_in then Drive.WriteNote("round of " .. Drive.Player, round) end
        stood_in = round
    elseif play.find "LobbyView" then
        assert(not is_owed_a_word, "he is back in the lobby, and nobody has told him why")
        if not Online.is_connected then return end
        check_profile()
        play.pass(2) -- for the offer to go back into a battle
        if Online.is_connected and not play.find "MessageView" then press "LobbyView/content/modes/Survival/play" end
    end
end

lobby.wait_until_online()
while true do
    act()
    play.frames(5)
end
