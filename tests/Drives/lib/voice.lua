-- The voice bar, and the files into which clients play what they hear: --speaker NAME.wav, beside their data folders.
local ffi, play = require "ffi", require "lib/play"

local voice = {}

local HUD = "ControlPlayerView/"
local RATE, HEADER_BYTES, STRETCH = 48000, 44, 960
local TONE_HERTZ, LEAST_TONE = 440, 0.05

local function with_free_pointer(action)
    play.hold "LeftAlt"
    action()
    play.release "LeftAlt"
end

-- `find` gives what to click in the button's box.
local function choose(button, find)
    with_free_pointer(function()
        play.click(HUD .. button)
        play.shot(button)
        play.click(find())
        if play.find(HUD .. button .. "/SoundBox") then play.click(HUD .. button) end
    end)
end

-- "AllTalk", "TeamTalk", "Mute", "AllDownTalk" or "TeamDownTalk".
function voice.talk(choice)
    choose("MicrophoneBtn", function() return HUD .. "MicrophoneBtn/MicrophoneBox/" .. choice .. "Btn" end)
end

-- "AllSound", "TeamSound" or "SoundMute".
function voice.listen(choice)
    choose("SoundBtn", function() return HUD .. "SoundBtn/SoundBox/BtnBox/" .. choice .. "Btn" end)
end

-- Silences the first team mate, or hears him again.
function voice.switch_mate()
    choose("SoundBtn", function() return play.children(HUD .. "SoundBtn/SoundBox/SliderBox")[1]:Find "Button" end)
end

-- Until both rooms are joined, or, without `is_joined`, until the team's is gone.
function voice.wait_for_rooms(is_joined)
    local manager = TalkRealTimeMgr.instance
    play.wait_for("the voice rooms", function() return manager.IsInBothRooms == is_joined and manager:CheckIsOutRoom() ~= is_joined end)
end

-- How loud the tone is in a stretch of samples, from 0 to 1.
local function tone_in(bytes)
    local samples, sine, cosine = ffi.cast("const int16_t*", bytes), 0, 0
    for i = 0, STRETCH - 1 do
        local angle = 2 * math.pi * TONE_HERTZ * i / RATE
        sine, cosine = sine + samples[i] * math.sin(angle), cosine + samples[i] * math.cos(angle)
    end
    return math.sqrt(sine ^ 2 + cosine ^ 2) * 2 / STRETCH / 32768
end

local Ear = {}
Ear.__index = Ear

-- Listens to a player's speaker from now on.
function voice.ear_of(player)
    local path = Util.GetPersistenDataPath() .. "/../" .. player .. ".wav"
    local file = assert(io.open(path, "rb"))
    return setmetatable({ player = player, file = file, place = math.max(file:seek "end", HEADER_BYTES), tone = 0, quiet = 0 }, Ear)
end

-- Counts the seconds of the tone so far, and those since it was last heard.
function Ear:catch_up()
    while self.file:seek "end" - self.place >= STRETCH * 2 do
        self.file:seek("set", self.place)
        self.place = self.place + STRETCH * 2
        if tone_in(self.file:read(STRETCH * 2)) >= LEAST_TONE then
            self.tone, self.quiet = self.tone + STRETCH / RATE, 0
        else
            self.quiet = self.quiet + STRETCH / RATE
        end
    end
    return self
end

function Ear:wait_for_tone(seconds)
    play.wait_for(self.player .. " to hear the tone", function() return self:catch_up().tone >= seconds end)
end

function Ear:wait_for_quiet()
    play.wait_for(self.player .. " to hear nothing", function() return self:catch_up().quiet >= 1 end)
end

-- His process may lag behind this one, so it waits until he has played something.
function Ear:assert_nothing_heard()
    self:wait_for_quiet()
    assert(self.tone == 0, self.player .. " has heard the tone")
end

return voice
