-- Ann's microphone holds a tone. Bob is her team mate, Cy their enemy.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local turns, voice = require "lib/turns", require "lib/voice"
local Battle, Settings = require "Battle", require "Settings"

local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"

local DUO, VOICE_VOLUME = 10, 706
local ANNS_PLACE, NEAR, FAR = Engine.Vector3(850, 6, 764), Engine.Vector3(855, 6, 764), Engine.Vector3(890, 6, 764)
local CARDS = "ControlPlayerView/BattleTeam/Panel/recTeamParent/recTeam"

local function wait_for_speakers(count)
    play.wait_for(count .. " speaking marks", function()
        local marks = 0
        for _, card in ipairs(play.children(CARDS)) do
            if card:Find("imgVoice").Active then marks = marks + 1 end
        end
        return marks == count
    end)
end

local function wait_for_tone() voice.ear_of(Drive.Player):wait_for_tone(0.3) end
local function wait_for_quiet() voice.ear_of(Drive.Player):wait_for_quiet() end

lobby.wait_until_online()
Battle.play(Configs.BattleModel[Battle.SURVIVAL], DUO, Drive.Player == "cy" and "" or "friends")
lobby.wait_for_battle()
play.shot "tip"
players.wait_for_state(players.me(), "Alive")
players.go(Drive.Player == "cy" and NEAR or ANNS_PLACE)
voice.wait_for_rooms(true)
bob(function() end)
cy(function() end)

ann(function()
    local mate, enemy = voice.ear_of "bob", voice.ear_of "cy"
    voice.talk "TeamDownTalk"
    mate:assert_nothing_heard()

    play.hold "V"
    play.wait_for("the microphone to open", function() return not TalkRealTimeMgr.instance:GetMicrouphoneType() end)
    local start = Engine.Time.Wall
    mate:wait_for_tone(0.01)
    play.tell(("the first word took %.0f ms"):format((Engine.Time.Wall - start) * 1000))
    mate:wait_for_tone(1)
    wait_for_speakers(1)
    play.shot "hold"
    play.release "V"
    wait_for_speakers(0)
    mate:wait_for_quiet()
    enemy:assert_nothing_heard()
    voice.talk "TeamTalk"
end)

bob(function()
    wait_for_speakers(1)
    play.shot "speaking"
    local ways_to_silence = {
        { voice.switch_mate, voice.switch_mate },
        { function() voice.listen "SoundMute" end, function() voice.listen "AllSound" end },
        { function() Settings.set(VOICE_VOLUME, 0) end, function() Settings.set(VOICE_VOLUME, 1) end },
    }
    for _, way in ipairs(ways_to_silence) do
        way[1]()
        wait_for_quiet()
        way[2]()
        wait_for_tone()
    end
end)

ann(function() voice.talk "AllTalk" end)
cy(function()
    wait_for_tone()
    voice.listen "TeamSound"
    wait_for_quiet()
    voice.listen "AllSound"
    wait_for_tone()
    players.go(FAR)
    wait_for_quiet()
end)
bob(wait_for_tone)

ann(function() voice.talk "Mute" end)
bob(function()
    wait_for_quiet()
    wait_for_speakers(0)
    -- He has no microphone.
    voice.talk "TeamTalk"
    play.widget "ControlPlayerView/MicrophoneBtn/Ban"
    play.shot "no microphone"
end)
