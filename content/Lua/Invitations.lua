-- A friend with the same team code who waits for a match asks those in the lobby to come along.
local Battle, Team = require "Battle", require "Team"

local QUESTION_TEXT = 6062

local asked, question -- to which match, and the box on the screen

local function find_host()
    for _, mate in ipairs(Team.mates) do
        if mate.Match ~= "" then return mate end
    end
end

local function ask(host)
    local mode_id, match_id = host.Match:match "(%d+)-(%d+)"
    local mode = Configs.BattleModel[tonumber(mode_id)]
    if not mode then return end -- of another version of the game
    local words = { ["{0}"] = host.Name, ["{1}"] = Texts.of(mode.NameKey) }
    local function accept() Battle.play(mode, tonumber(match_id), Team.code()) end
    return ViewHelper.showMessageView(Texts.get(QUESTION_TEXT):gsub("{%d}", words), accept, function() end)
end

local function reads_result()
    return ViewHelper.getShowViewObj(ViewType.ResultView) or ViewHelper.getShowViewObj(ViewType.AgainstResultView)
end

-- The question goes with the friend's wish. Who has said no is not asked again, and who reads his result has "Play again" there.
LuaEventCenter.on("TEAM_CHANGE", function()
    local host = not reads_result() and find_host()
    local match = host and host.Match or nil
    if match == asked then return end
    asked = match
    ViewHelper.take_back(question)
    question = host and ask(host)
end)
LuaEventCenter.on("RETURN_LOBBY", function() asked, question = nil, nil end)
