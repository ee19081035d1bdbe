-- What the screens let the player hear. Sounds are rows of the table AudioSetting; AudioConst names most of them.
local Sounds = {}

local LOBBY_MUSIC = 210
local NOWHERE = -100

-- Gives its play id.
function Sounds.play(id)
    local audio = AudioMgr.instance
    if audio then return audio:PlayAudio(id, StateTrackType.SELF, "", 0, nil, NOWHERE, NOWHERE, NOWHERE, 1) end
end

function Sounds.stop(play_id)
    local audio = AudioMgr.instance
    if audio and play_id then audio:StopAudio(play_id) end
end

function Sounds.start_lobby_music()
    Sounds.play(LOBBY_MUSIC)
end

function Sounds.stop_music()
    local audio = AudioMgr.instance
    if audio then audio:StopBgAudio() end
end

return Sounds
