-- One of a full house. He has health in reserve, so that nobody drops out.
local crowd, play, players = require "lib/crowd", require "lib/play", require "lib/players"

crowd.arrive()
local me, frame, second = players.me(), Engine.Time.Frame, Engine.Time.Real
me.CharDataOwner:Cmd_testChangeHpMax()
crowd.play_until("the end of the measuring", function() return Drive.ReadNote "over" end)
play.tell("frames a second " .. (Engine.Time.Frame - frame) / (Engine.Time.Real - second))
