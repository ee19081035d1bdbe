-- A friend with the same team code who waits for a match asks the others to come along. Who trains or is at home reads it, and is asked when
-- he is back.
local Battle, Team = require "Battle", require "Team"

local QUESTION_TEXT = 6062

local asked, question -- to which match and where, and the box on the screen
local answered = {} -- the searches to which he has said yes or no

local function find_host()
    for _, mate in ipairs(Team.mates) do
        if mate.Match ~= "" and not answered[mate.Search] then return mate end
    end
end

local function ask(host)
    local mode_id, match_id = host.Match:match "(%d+)-(%d+)"
    local mode = Configs.BattleModel[tonumber(mode_id)]
    if not mode then return end -- of another version of the game
    local words = { ["{0}"] = host.Name, ["{1}"] = Texts.of(mode.NameKey) }
    local text = Texts.get(QUESTION_TEXT):gsub("{%d}", words)
    if not ViewHelper.getShowViewObj(ViewType.LobbyView) then return ViewHelper.showFlowMsg(text) end
    local function refuse() answered[host.Search] = true end
    local function accept()
        answered[host.Search] = true
        Battle.play(mode, tonumber(match_id), Team.code())
    end
    return ViewHelper.showMessageView(text, accept, refuse)
end

local function reads_result()
    return ViewHelper.getShowViewObj(ViewType.ResultView) or ViewHelper.getShowViewObj(ViewType.AgainstResultView)
end

-- The question goes with the friend's wish. Who has answered is not asked again, even if he came along and went away; and who reads his result has "Play again" there.
LuaEventCenter.on("TEAM_CHANGE", function()
    local host = not reads_result() and find_host()
    local invitation = host and host.Match .. tostring(ViewHelper.getShowViewObj(ViewType.LobbyView) ~= nil) or nil
    if invitation == asked then return end
    asked = invitation
    ViewHelper.take_back(question)
    question = host and ask(host)
end)
LuaEventCenter.on("RETURN_LOBBY", function() asked, question = nil, nil end)
