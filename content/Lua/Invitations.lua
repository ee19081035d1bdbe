-- A friend with the same team code who waits for a match asks the others to come along. Who trains or is at home reads it, and is asked when
-- he is back. Who reads his result finds it there.
local Battle, Team = require "Battle", require "Team"

local QUESTION_TEXT = 6062

local Invitations = {}

local asked, question -- by which search and where, and the box on the screen

function Invitations.text(host, mode)
    local words = { ["{0}"] = host.Name, ["{1}"] = Texts.of(mode.NameKey) }
    return (Texts.get(QUESTION_TEXT):gsub("{%d}", words))
end

-- The line of a result. "Play again" there goes along with the friend. What still floats by belongs to the battle, and may say the same.
function Invitations.show(view, path)
    ViewHelper.hideFlowMsg()
    local function write()
        local host, mode = Team.host()
        view:text(path, host and Invitations.text(host, mode) or "")
    end
    write()
    view:listen("TEAM_CHANGE", write)
end

local function reads_result()
    return ViewHelper.getShowViewObj(ViewType.ResultView) or ViewHelper.getShowViewObj(ViewType.AgainstResultView)
end

local function ask(host, mode)
    local text = Invitations.text(host, mode)
    if not ViewHelper.getShowViewObj(ViewType.LobbyView) then return ViewHelper.showFlowMsg(text) end
    return ViewHelper.showMessageView(text, function() Battle.follow(host) end, function() Team.decline(host) end)
end

-- The question goes with the friend's wish. Who has answered is not asked again, even if he came along and went away.
LuaEventCenter.on("TEAM_CHANGE", function()
    local host, mode = Team.host()
    if reads_result() then host = nil end
    local invitation = host and ("%s %.0f %s"):format(host.Match, host.Search, ViewHelper.getShowViewObj(ViewType.LobbyView) and "lobby" or "") or nil
    if invitation == asked then return end
    asked = invitation
    ViewHelper.take_back(question)
    question = host and ask(host, mode)
end)
LuaEventCenter.on("RETURN_LOBBY", function() asked, question = nil, nil end)

return Invitations
