-- The testers' panel: a battle's GM commands, or the lobby's ways to the test server and the test scenes.
local Battle, TestScenes = require "Battle", require "TestScenes"

local GmView = View.new "GmView"

local PLACE_TEXT, BATTLE_TEXT, BOTS_TEXT, CLIENT_TEXT, SCENES_TEXT = 8101, 8102, 8103, 8104, 8105
local AIRDROP_TEXT, BOX_TEXT, DRUM_TEXT, TREE_TEXT, SWORD_TEXT, BOMB_TEXT = 8106, 8107, 8108, 8109, 8110, 8111
local POISON_TEXT, AREA_TEXT, DRAGON_TEXT, TELEPORT_TEXT, GOODS_TEXT = 8112, 8113, 8114, 8115, 8116
local BOT_TEXT, BOT_DIES_TEXT, HARMLESS_TEXT, HARMFUL_TEXT = 8117, 8118, 8119, 8120
local OVERDRAW_TEXT, NETWORK_TEXT, TEST_SERVER_TEXT = 8121, 8122, 8123
local BATTLE_HINT_TEXT, LOBBY_HINT_TEXT = 8124, 8125
local ANIMAL_NAMES = { Chicken = 8126, Pig = 8127, Goose = 8128 } -- any other goes by its name in the table

local BOX_LEVELS = 4
local BOT_NEAREST, BOT_FARTHEST, BOT_HEALTH = 10, 40, 100 -- metres, metres, points

local function numbered(text, number) return (Texts.get(text):gsub("{0}", number)) end

function GmView:_Init()
    self:on_click("panel/head/close", function() self:close() end, AudioConst.Close)
    -- Who plays what, for a report.
    self:text("panel/who", table.concat({ gGame.player.name(), gGame.player.GetPlayerNetId(), ClientConst.GetVersionStr() }, "   "))
    self:text("panel/hint", BattleSceneHelper.IsInBattleScene and BATTLE_HINT_TEXT or LOBBY_HINT_TEXT)
    if BattleSceneHelper.IsInBattleScene then
        self:add_things()
        self:add_battle()
        self:add_bots()
        self:add_group("client", CLIENT_TEXT)
        self:add_button("overdraw", OVERDRAW_TEXT, GmTools.SwitchOverdraw)
        self:add_button("network", NETWORK_TEXT, GmTools.SwitchNetworkPanel)
    else
        self:add_group("client", CLIENT_TEXT)
        self:add_button("server", TEST_SERVER_TEXT, Battle.join_test_server)
        self:add_group("scenes", SCENES_TEXT)
        for _, name in ipairs(TestScenes.names) do self:add_button(name, name, function() TestScenes.open(name) end) end
    end
end

-- The buttons that follow go below this title.
function GmView:add_group(name, title)
    self:copy("panel/title", name .. "Title"):Get(Engine.Text).Value = Texts.get(title)
    self:copy("panel/group", name)
    self.group = "panel/" .. name
end

function GmView:add_button(name, text, action)
    View.on_press(self:copy(self.group .. "/button", name), action)
    self:text(self.group .. "/" .. name .. "/label", text)
end

-- `send` is given the player's GMPlayerInteraction, and the place at his crosshair.
function GmView:add_command(name, text, send)
    self:add_button(name, text, function()
        local gm = GMPlayerInteraction.Local
        if gm then send(gm, GmTools.AimedPlace(gm.Transform)) end
    end)
end

function GmView:add_things()
    self:add_group("things", PLACE_TEXT)
    self:add_command("airdrop", AIRDROP_TEXT, function(gm, place) gm:CmdAddParadrop(place) end)
    self:add_command("sword", SWORD_TEXT, function(gm, place) gm:CmdAddEnergySword(place) end)
    self:add_command("bomb", BOMB_TEXT, function(gm, place) gm:Bomb(place) end)
    for _, id in ipairs(ConfigKeys.CreatureAttributesConfig) do
        local name = Configs.CreatureAttributesConfig[id].Name
        self:add_command(name, ANIMAL_NAMES[name] or name, function(gm, place) gm:CmdAddMonster(id, place) end)
    end
    for level = 1, BOX_LEVELS do
        self:add_command("box" .. level, numbered(BOX_TEXT, level), function(gm, place) gm:CmdAddBox(BoxLevel["Level" .. level], place) end)
    end
    self:add_command("drum", DRUM_TEXT, function(gm, place) gm:CmdBombDrum(place) end)
    self:add_command("tree", TREE_TEXT, function(gm, place) gm:CmdAddBananaTree(place) end)
end

function GmView:add_battle()
    self:add_group("battle", BATTLE_TEXT)
    self:add_command("poison", POISON_TEXT, function(gm) gm:CmdSwitchPoisonCircle() end)
    self:add_command("area", AREA_TEXT, function(gm) gm:CmdRefreshBombArea() end)
    self:add_command("dragon", DRAGON_TEXT, function(gm) gm:CmdKillDragon() end)
    self:add_command("teleport", TELEPORT_TEXT, function(gm) gm:CmdSkillTransfer() end)
    self:add_command("goods", GOODS_TEXT, function(gm) gm:CmdRegenerateGoods() end)
end

function GmView:add_bots()
    self:add_group("bots", BOTS_TEXT)
    for _, level in ipairs(ConfigKeys.AIConfig) do
        self:add_command("bot" .. level, numbered(BOT_TEXT, level), function(gm) gm:CmdGenerateAI(BOT_NEAREST, BOT_FARTHEST, 0, 360, 0, level, BOT_HEALTH) end)
    end
    self:add_command("death", BOT_DIES_TEXT, function(gm) gm:CmdNotifAIDeath() end)
    self:add_command("harmless", HARMLESS_TEXT, function(gm) gm:ChangeCanAIDamage(false) end)
    self:add_command("harmful", HARMFUL_TEXT, function(gm) gm:ChangeCanAIDamage(true) end)
end

return GmView
