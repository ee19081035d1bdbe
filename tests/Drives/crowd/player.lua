-- One of a full house. He has health in reserve while the server is measured, so that nobody drops out.
local crowd, play, players, survivor = require "lib/crowd", require "lib/play", require "lib/players", require "lib/survivor"

local LAST_HEALTH = 100

crowd.arrive()
local me, mode, frame, second = players.me(), survivor.mode(), Engine.Time.Frame, Engine.Time.Real
me.CharDataOwner:Cmd_testChangeHpMax()
crowd.play_until("the end of the measuring", function() return Drive.ReadNote "over" or Drive.ReadNote "mortal" end)
play.tell("frames a second " .. (Engine.Time.Frame - frame) / (Engine.Time.Real - second))
if Drive.ReadNote "over" then return end

me.CharDataOwner:Cmd_testChangeHp(math.floor(LAST_HEALTH - me.CharData.currentHealth))
crowd.play_until("the end of his battle", function() return mode.battleHasEnd end)
play.widget "ResultView"
