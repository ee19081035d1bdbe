-- How a battle ended for the player: his place and his story, and his figures once the lobby has them.
local Invitations, Matching = require "Invitations", require "Matching"

local ResultView = View.new "ResultView"

local WON_TEXT, PLACE_TEXT = 6003, 6004
local ISLAND_TEXT, CLOSE_TEXT, GOOD_TEXT, EARLY_TEXT, MATES_TEXT = 6020, 6032, 6033, 6034, 6035
local FIELD_TEXT, TEAMS_TEXT, KILLER_TEXT, TIME_TEXT, FOUND_TEXT = 6080, 6081, 6082, 6083, 6084

local GOOD_RANK, GOOD_KILLS = 10, 4 -- either is well fought

-- A place is praised only in the better half: few teams make the last one third.
local function remark_on(rank, teams, kills)
    if rank == 1 then return ISLAND_TEXT end
    local is_ahead = rank <= math.ceil(teams / 2)
    return is_ahead and rank <= 3 and CLOSE_TEXT or (is_ahead and rank <= GOOD_RANK or kills >= GOOD_KILLS) and GOOD_TEXT or EARLY_TEXT
end

-- Whoever leaves before his mates are dead reads a place that can still get better.
local function has_living_mates(players)
    for _, player in ipairs(players) do
        if (tonumber(player.EndTime) or 0) == 0 then return true end
    end
end

-- A text with its gaps filled in.
local function say(text, ...)
    local words = { ... }
    return (Texts.get(text):gsub("{(%d)}", function(number) return tostring(words[number + 1]) end))
end

local function minutes(seconds)
    return ("%d:%02d"):format(math.floor(seconds / 60), seconds % 60)
end

function ResultView:_Init()
    local mode, round_id, play_again, killer = unpack(self.arguments, 1, 4)
    self:let_fight_end()
    self:text("box/mode", Texts.of(mode.NameKey))
    self:text("box/title", 2019)
    self:on_click("box/back", function() self:close() end)
    self:on_click("box/again", function()
        self:close()
        play_again()
    end)
    Invitations.show(self, "box/invitation")
    Task.run(function()
        local rank, player, summary, teams = Matching.result(round_id)
        if not rank or self.gameObject.IsDestroyed then return end
        self:show_figures(rank, teams, player.BattleData, has_living_mates(summary.BattleSummary.Players))
        self:tell_story(player, teams, teams == summary.RoundPlayerCount, rank > 1 and killer)
        if #summary.BattleSummary.Players > 1 then self:show_team(summary) end
    end)
end

function ResultView:show_figures(rank, teams, figures, team_fights_on)
    self:text("box/title", rank == 1 and WON_TEXT or Texts.get(PLACE_TEXT):gsub("{0}", rank))
    if rank == 1 then self:at("box/title"):Get(Engine.Text).Color = Engine.UiLook.Accent end
    self:show("confetti", rank == 1)
    self:text("box/remark", team_fights_on and MATES_TEXT or remark_on(rank, teams, figures.KillNum))
    self:text("box/figures/kills/value", tostring(figures.KillNum))
    self:text("box/figures/damage/value", tostring(figures.HurtVal))
    self:text("box/figures/heads/value", tostring(figures.HeadShotCount))
end

-- Of how many, by whom and with what, how long he has lived, and what he brings home.
function ResultView:tell_story(player, teams, is_solo, killer)
    local story = { LanguageUtilToLua.DescTextWithNumber(is_solo and FIELD_TEXT or TEAMS_TEXT, teams) }
    if killer then story[#story + 1] = killer.weapon and say(KILLER_TEXT, killer.name, killer.weapon) or killer.name end
    local seconds = (tonumber(player.EndTime) or 0) - (tonumber(player.BeginTime) or 0)
    if seconds > 0 and seconds < 3600 then story[#story + 1] = say(TIME_TEXT, minutes(seconds)) end
    self:text("box/story", table.concat(story, "  ·  "))

    local finds = {}
    for _, find in ipairs(player.SummaryRewards or {}) do
        local item = Configs.NonCombatBag[find.PropsId]
        if item then finds[#finds + 1] = (find.Quantity > 1 and find.Quantity .. " × " or "") .. Texts.of(item.NameKey) end
    end
    self:text("box/found", #finds > 0 and say(FOUND_TEXT, table.concat(finds, ", ")) or "")
end

-- Friends compare: a line for each, in place of one's own large figures.
function ResultView:show_team(summary)
    local names = {}
    for _, info in ipairs(summary.PlayerInfo or {}) do names[info.Player.UID] = info.Player.RoleName end
    self:show("box/figures", false)
    self:show("box/team", true)
    for _, player in ipairs(summary.BattleSummary.Players) do
        local line = self:copy("box/team/lines/line", player.PlayerId)
        local function write(path, text) line:Find(path):Get(Engine.Text).Value = tostring(text) end
        write("name", names[player.PlayerId] or "")
        write("kills", player.BattleData.KillNum)
        write("damage", player.BattleData.HurtVal)
        write("heads", player.BattleData.HeadShotCount)
    end
end

return ResultView
