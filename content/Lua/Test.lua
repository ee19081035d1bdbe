-- What testers get behind the button "GM".
local Battle = require "Battle"

Test = {}

local TEST_SERVER_QUESTION_TEXT = 6012

-- Who plays what, for a report, and the way to the test server.
function Test.showGmView()
    local lines = { gGame.player.name(), gGame.player.GetPlayerNetId(), ClientConst.GetVersionStr(), Texts.get(TEST_SERVER_QUESTION_TEXT) }
    ViewHelper.showMessageView(table.concat(lines, "\n"), Battle.join_test_server, function() end)
end
