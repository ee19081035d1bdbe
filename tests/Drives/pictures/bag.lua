-- options: --set ServerConfig.enableTestCommands=true
-- Pictures of a full bag, and the time that it takes to open.
local arms, lobby, play, players = require "lib/arms", require "lib/lobby", require "lib/play", require "lib/players"
local stopwatch, windows = require "lib/stopwatch", require "lib/windows"

local VIEW, AUTO_PICKUP, OPENINGS = "BagView/Columns/", 601, 3
local CARRIED = {
    10101001, 10101002, 10201001, 10301002, 30300003, 30200002, 30100003, 30400001, 20102004, 20101005, 20104002, 20106002,
    40100001, 40100002, 40100004, 10401001, 40300002, 30600001, 60500002,
}
local LYING = { 20102001, 40100003, 10101001, 60400001 }

local function row(list, index)
    return play.children(VIEW .. list .. "/Viewport/content")[index]
end

lobby.wait_until_online()
windows.choose_language()
require("Settings").set(AUTO_PICKUP, 0)
lobby.enter "Training"
play.wait_for("his figure", function() return players.me() and players.me().Actor.ClientHasLoadOver end)
arms.stand_at(96, 34)
for _, id in ipairs(CARRIED) do arms.pick_up(id) end
for _, id in ipairs(LYING) do players.me().SyncNetComp:TestCreateItem(id) end
players.me().CharDataOwner:Cmd_testChangeHp(-40)

stopwatch.lap("before", function() play.frames(5) end)
for _ = 1, OPENINGS do
    stopwatch.lap("opening the bag", function() play.tap "Tab" end)
    play.widget "BagView"
    play.tap "Tab"
end

play.tap "Tab"
play.click(row("Bag/List", 5))
windows.shoot "tips"
play.click(row("Bag/List", 1))
play.click "BagView/Tips/DropSome"
play.shot "split"
play.tap "Escape"
play.click(row("Tabs", 2))
play.click(row("Near/List", 1))
play.pass(0.5)
windows.shoot "clothes"
play.click(row("Tabs", 1))
play.click(row("Bag/List", 4))
play.click "BagView/Tips/Use"
play.pass(1)
play.shot "healing"
stopwatch.report()
