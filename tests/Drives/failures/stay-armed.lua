-- Picks things up in a battle, loses the line and reconnects, and then stands there until somebody kills the client.
local bag, lobby, play = require "lib/bag", require "lib/lobby", require "lib/play"
local Characters = require("reflection").find "Tavrin.Character.CharacterManager"

local AUTO_PICKUP, RECONNECT_QUESTION = 601, 283

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
lobby.enter "Survival"
-- Out of the others' reach, and long enough for the server to know where he is.
play.hold "W"
play.pass(1.5)
play.release "W"
play.pass(2)
bag.fill()
play.expect_errors "连接被断开了"
play.tell "in battle"

lobby.confirm(RECONNECT_QUESTION)
local player = play.wait_for("his character", Characters.GetLocalCharacter)
bag.wait_until_filled()
local place = player.Transform.Position
play.hold "W"
play.wait_for("him to walk", function() return Engine.Vector3.Distance(player.Transform.Position, place) > 2 end)
play.release "W"
play.tell "in battle again"
play.wait_for("the end", function() end)
