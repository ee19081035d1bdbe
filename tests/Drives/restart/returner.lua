-- He finds what "builder" has built, and is spared the show of the first visit.
local home, play = require "lib/home", require "lib/play"

home.enter()
home.wait_for_model(2, "Swing")
play.wait_for("the player to stand at the start", function() return home.place().Z < -3 end)
assert(not home.is_showing() and not home.model_on(1))
