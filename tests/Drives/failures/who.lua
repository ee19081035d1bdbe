-- Says who plays, and what the lobby tells him. An error may well be logged: a file is damaged.
local lobby, play, Profile = require "lib/lobby", require "lib/play", require "Profile"

play.expect_errors ""
if not Cache.GetString "OwnSecret" then lobby.wait_until_online() end
play.pass(0.5)
if play.find "MessageView/box/text" then play.tell("reads: " .. play.text "MessageView/box/text") end
play.tell("is " .. Cache.GetString "OwnSecret" .. " " .. Profile.get().Name)
