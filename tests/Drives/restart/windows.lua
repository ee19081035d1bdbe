-- One player has two windows open, and uses both. Each finds what the other has saved, and neither takes anything back.
local lobby, play, Home, Profile, Settings = require "lib/lobby", require "lib/play", require "Home", require "Profile", require "Settings"

local FIRST, MUSIC = "IsWindowOpen", 702
local slot = Home.slots()[1]

local function has_both()
    return Profile.get().Name == "Beatrice" and Profile.get().Home[tostring(slot.SlotsId)] and Settings.get(MUSIC) == 0
end

local is_second = Cache.GetBool(FIRST)
Cache.SetBool(FIRST, true)
lobby.wait_until_online()
if is_second then
    Profile.rename "Beatrice"
    Profile.set("Rounds", Profile.get().Rounds + 1)
else
    play.tell "is open"
    play.wait_for("the other window's round", function() return Profile.get().Rounds == 1 end)
    local home = Profile.get().Home
    home[tostring(slot.SlotsId)] = slot.HomeItemId[1]
    Profile.set("Home", home)
    Settings.set(MUSIC, 0)
end
play.wait_for("what both have changed", has_both)
play.tell "has both"
