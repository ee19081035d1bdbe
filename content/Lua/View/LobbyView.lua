-- The lobby: who plays, and the ways into everything there is.
local Battle, Online, Sounds = require "Battle", require "Online", require "Sounds"
local Home, Profile, Team, Wardrobe = require "Home", require "Profile", require "Team", require "Wardrobe"

local LobbyView = View.new "LobbyView"

local CODE_HEIGHT, MATE_HEIGHT = 72, 38
local ALONE_TEXT, RESTS_TEXT, WAITS_TEXT, FIGHTS_TEXT, BUSY_TEXT, NO_MATES_TEXT = 6053, 6050, 6051, 6052, 6063, 6064
local NOBODY_COMES_TEXT = 6065
local KILLS_TO_WIN_ROW = 18
local doings = { rests = RESTS_TEXT, waits = WAITS_TEXT, fights = FIGHTS_TEXT, busy = BUSY_TEXT }
local PRACTICE_WIDTH = 176 -- of the button and the gap before it

local BuildMark = require("reflection").find "Tavrin.Content.BuildMark"

local function nothing() end

-- Takes the seconds until the logos have gone, and whether it opens unasked: then it can be clicked a second later.
function LobbyView:_Init()
    self.transform:MoveToFirst() -- below the start screen, which takes its leave
    Sounds.start_lobby_music()
    local group = self:at("content"):Get(Engine.CanvasGroup)
    group.Alpha, group.TakesHits = 0, false
    Task.run(function()
        Task.wait(self.arguments[1] or 0)
        ViewHelper.wait_for_start()
        if self.gameObject.IsDestroyed then return end
        self:show_player() -- no sooner: at the start, the game reads the plain clothes after this screen has opened
        self.figure:Hold(Wardrobe.shown_weapon())
        Engine.Tweens.Value(0, 1, 0.3, function(part) group.Alpha = part end, group)
        if self.arguments[2] then Task.wait(View.FIGHT_SECONDS) end
        if not self.gameObject.IsDestroyed then group.TakesHits = true end
    end)
    self:text("content/version", BuildMark.Version)
    self.figure = self:at("content/figure"):Get(FigurePreview)
    self:listen("PROFILE_CHANGE", function() self:show_player() end)
    self:on_click("content/menu/wardrobe", function() self:open_wardrobe() end)
    self:on_click("content/menu/skills", function() ViewHelper.showView(ViewType.SkillsView) end)
    self:on_click("content/menu/home", Home.enter)
    self:on_click("content/menu/settings", function() ViewHelper.showView(ViewType.SettingView) end)
    self:on_click("content/menu/quit", function() ViewHelper.showMessageView(2005, Engine.FrameLoop.Quit, nothing) end)
    local code_field = self:at("content/team/code"):Get(Engine.InputField)
    code_field.MaxLength = PlayerLimits.LettersOfTeamCode
    code_field.Text = Team.code()
    code_field.Changed:Set(Team.set_code)
    self:listen("TEAM_CHANGE", function() self:show_texts() end)
    self.modes = {}
    for _, mode in ipairs(Battle.modes()) do self:add_mode(mode) end
    self:on_click("content/player", function()
        Online.connect()
        ViewHelper.showView(ViewType.SettingView):edit_name()
    end)
    self:listen("LOBBY_LINK_CHANGE", function() self:show_texts() end)
    self:listen("LANGUAGE_CHANGE", function() self:show_texts() end)
    self:show_texts()
end

function LobbyView:show_player()
    local sex = Profile.get().Sex
    self:text("content/player/name", gGame.player.name())
    View.picture(self:at "content/player/face/portrait", "roleIcon/role_" .. sex)
    self.figure:Dress(sex, Wardrobe.pieces())
end

-- In Survival nobody fills a duo or squad, neither strangers nor bots.
local function has_mates_to_bring()
    return Configs.BattleMatch[Team.match_of(Configs.BattleModel[Battle.SURVIVAL])].TeamMemberCount > 1
end

-- Below the code, a line for each friend who has given it too. The panel grows into the sky. Without the lobby, nobody knows what they do,
-- and into the game's own one no friend comes.
function LobbyView:show_team()
    local lines, has_code = {}, Team.code():find "%S"
    if Online.is_connected then
        for _, mate in ipairs(Team.mates) do lines[#lines + 1] = (Texts.get(doings[mate.Does]):gsub("{0}", function() return mate.Name end)) end
        if #lines == 0 and has_code then lines[1] = Texts.get(LobbyAccess.IsOwn and NOBODY_COMES_TEXT or ALONE_TEXT) end
    end
    if not has_code and has_mates_to_bring() then lines[1] = Texts.get(NO_MATES_TEXT) end
    self:text("content/team/mates", table.concat(lines, "\n"))
    self:at("content/team").Rect.Size = Engine.Vector2(560, CODE_HEIGHT + MATE_HEIGHT * #lines)
end

-- It takes the place of the modes, so that the figure stays in sight and in reach.
function LobbyView:open_wardrobe()
    local function show_ways(are_shown)
        if self.gameObject.IsDestroyed then return end
        for _, name in ipairs { "modes", "team", "menu" } do self:show("content/" .. name, are_shown) end
        self.figure:Hold(Wardrobe.shown_weapon())
    end
    show_ways(false)
    ViewHelper.showView(ViewType.WardrobeView, self.figure, function() show_ways(true) end)
end

function LobbyView:add_mode(mode)
    local card = self:copy("content/modes/mode", mode.Name)
    local path = "content/modes/" .. mode.Name
    local picture = card:Find("picture"):Get(Engine.Image)
    ResHelper.LoadSpriteAsync(mode.Exhibition, function(sprite) picture.Sprite = sprite end)
    if mode.Id ~= Battle.TRAINING then
        for _, id in ipairs(mode.MatchIDs) do
            self:copy(path .. "/teams/team", tostring(id))
            self:on_click(path .. "/teams/" .. id, function() Team.choose(mode, id) end, AudioConst.selectBotton)
        end
    end
    local can_practise = mode.Id ~= Battle.TRAINING
    self:show(path .. "/practice", can_practise)
    self:on_click(path .. "/practice", function() Battle.host(mode) end)
    local play = self:at(path .. "/play").Rect
    if can_practise then play.SizeDelta = play.SizeDelta - Engine.Vector2(PRACTICE_WIDTH, 0) end
    self:on_click(path .. "/play", function() Battle.play(mode, Team.match_of(mode), Team.code()) end)
    self.modes[card] = mode
end

local function show_teams(card, mode)
    for _, id in ipairs(mode.MatchIDs) do
        local button, is_chosen = card:Find("teams/" .. id), id == Team.match_of(mode)
        if not button then return end
        local label = button:Find("label"):Get(Engine.Text)
        label.Value = Texts.of(Configs.BattleMatch[id].NumberCountKey)
        label.Color = is_chosen and Engine.Color.White or Engine.UiLook.Accent
        button:Find("chosen").Active = is_chosen
    end
end

function LobbyView:show_texts()
    self:show_team()
    self:text("content/player/state", Online.is_connected and 2013 or 2012)
    self:at("content/player/state"):Get(Engine.Text).Color = Online.is_connected and Engine.UiLook.Friend or Engine.UiLook.Accent
    for card, mode in pairs(self.modes) do
        card:Find("name"):Get(Engine.Text).Value = Texts.of(mode.NameKey)
        card:Find("text"):Get(Engine.Text).Value = Texts.of(mode.Content1Key):gsub("{0}", Online.kills_to_win or Configs.MPConfig[KILLS_TO_WIN_ROW].Para)
        card:Find("picture/ribbon").Active = mode.SpecialLabel ~= 0
        card:Find("picture/ribbon/label"):Get(Engine.Text).Value = Texts.of(mode.SpecialLabel)
        show_teams(card, mode)
    end
end

return LobbyView
