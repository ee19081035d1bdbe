-- He builds a swing, and quits while its dust still flies. "returner" is his next start.
local home, play = require "lib/home", require "lib/play"

home.enter()
play.wait_for("the show", home.is_showing)
play.widget(home.MENU .. "mode")
play.tap "B"
play.click(home.MENU .. "building/slots/2")
play.click "HomeBuildView/panel/tiles/105"
play.tap "Enter"
play.gone "HomeBuildView"
