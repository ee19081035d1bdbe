-- What testers get behind the button "GM".
Test = {}

-- Who plays what, for a report.
function Test.showGmView()
    ViewHelper.showMessageView(gGame.player.name() .. "\n" .. gGame.player.GetPlayerNetId() .. "\n" .. ClientConst.GetVersionStr())
end
