-- Ann waits for Bob. The test kills his client and starts it again; it then runs this script anew, and he is asked along to the same search.
local lobby, play = require "lib/lobby", require "lib/play"
local players, turns = require "lib/players", require "lib/turns"
local Online, Team = require "Online", require "Team"

local ann, bob = turns.of "ann", turns.of "bob"
local STATE, WAITS_FOR, IS_OFFLINE, INVITES = "MatchView/box/state", 6054, 6070, 6062
local SURE_WAIT = 25 -- of the lobby's 30 seconds
local offline_since

lobby.wait_until_online()
if Team.code() == "" then Team.set_code "tigers" end
local name = { ann = ann(gGame.player.name), bob = bob(gGame.player.name) }
local function says(id) return play.text(STATE) == Texts.get(id):gsub("{0}", name.bob) end
local function waits() return says(WAITS_FOR) or says(IS_OFFLINE) end

ann(function()
    play.wait_for_text("LobbyView/content/team/mates", (Texts.get(6050):gsub("{0}", name.bob)))
    play.click "LobbyView/content/modes/Survival/play"
    play.wait_for("the wait for him", waits)
end)
bob(function()
    if not Drive.ReadNote "killed" then
        play.tell "may be killed"
        play.wait_for("the end", function() end)
    end
    local invitation = Texts.get(INVITES):gsub("{%d}", { ["{0}"] = name.ann, ["{1}"] = "Survival" })
    play.wait_for_text("MessageView/box/text", invitation)
    Drive.WriteNote("invited", "yes")
    lobby.confirm(invitation)
end, function()
    if Drive.Player ~= "ann" or Drive.ReadNote "invited" then return end
    if not offline_since and says(IS_OFFLINE) then offline_since = Engine.Time.Real end
    -- A busy machine may take longer to start his game than she waits for him. Her search goes on all the same.
    local may_go_on = offline_since and Engine.Time.Real - offline_since > SURE_WAIT
    assert(waits() or may_go_on or not Online.is_connected, "she does not wait for him any more")
end)

local function enter()
    lobby.wait_for_battle()
    return players.me().CharData.TeamId
end
local team = ann(enter)
assert(bob(enter) == team, "they are in two teams")
