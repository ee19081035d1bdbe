-- The home land in a window, and then the shooting range to compare it with. It prints what the frames took.
local home, lobby, play = require "lib/home", require "lib/lobby", require "lib/play"
local range, stopwatch = require "lib/range", require "lib/stopwatch"
local Profile = require "Profile"

local SAWBENCH, CAMPFIRE, ARMCHAIR, BED = 201, 104, 106, 107
local LOOK_SECONDS, FULL_TURN_COUNTS = 4, 4500

local lap = stopwatch.lap

local function stand() play.pass(LOOK_SECONDS) end

local function look_around()
    local over = Engine.Time.Now + LOOK_SECONDS
    play.wait_for("a look around", function() return Engine.Time.Now > over end, function()
        Engine.Input.FeedLook(Engine.Vector2(FULL_TURN_COUNTS * Engine.Time.Delta / LOOK_SECONDS, 0))
    end)
end

local function watch_show()
    play.wait_for("the show", home.is_showing)
    play.wait_for("the end of the show", function() return not home.is_showing() end)
end

lobby.wait_until_online()
play.pass(2) -- nobody clicks in the lobby's first frame
Profile.set("HasSeenHome", false)
Profile.set("Home", { ["1"] = SAWBENCH, ["2"] = CAMPFIRE, ["3"] = BED, ["4"] = ARMCHAIR })

stopwatch.loading("to the home", home.enter)
lap("arrival", watch_show)
lap("at the start", stand)
play.shot "start"
lap("garden", look_around)
home.walk { 0, 7 }
lap("in the hut", look_around)
lap("fireworks", function()
    HomeLandManager.instance:DebugBuildOverEffect()
    watch_show()
end)
home.leave()

stopwatch.loading("to the range", range.enter)
lap("range, start", stand)
lap("range, around", look_around)
range.leave()
stopwatch.report()
