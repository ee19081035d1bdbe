-- Who killed the player, and with what, while the kill-cam shows him.
local GazeKillerView = View.new "GazeKillerView"
GazeKillerView.folder = "Assets/GameAssets/UI/Battle/"

local LEVEL_TEXT, BACK_TEXT = 6204, 6205
local HIDDEN, SHOWN = Engine.Vector3(0, 0, 1), Engine.Vector3(1, 1, 1)

function GazeKillerView:_Init()
    local killer, weapon, skills, player_id, rebirth_seconds = unpack(self.arguments, 1, 5)
    self:on_click("btnSkip", function()
        self:close()
        EventCenter.fireForLua("CLIENT_SKIP_GAZE", player_id)
    end)
    self:let_fight_end()
    ViewHelper.closeView(ViewType.EarlyResultView) -- there is nothing left to fight on for
    -- The scoreboard would hide the half of it. This comes as soon as the screen itself is shown.
    self:listen("SCREENS_CHANGE", function()
        self.rectTransform.LocalScale = ViewHelper.getShowViewObj(ViewType.AgainstBattleStateView) and HIDDEN or SHOWN
    end)
    self:show("btnSkip", rebirth_seconds == 0)
    self:show("back", rebirth_seconds > 0)
    if rebirth_seconds > 0 then
        self:count_down("back/Label", Texts.get(BACK_TEXT), rebirth_seconds)
        self:listen("CLIENT_BATTLE_OVER", function() self:close() end)
    end
    self:show("killer", killer ~= nil)
    self:show("nobody", killer == nil)
    if not killer then
        if weapon then self:tell_of(weapon:get_Item "weaponName") end
        return
    end
    self:show_killer(killer)
    self:text("killer/weaponName", weapon:get_Item "weaponName")
    require("Battle").remember_killer(killer:get_Item "killerName", weapon:get_Item "weaponName")
    View.picture(self:at "killer/weapon", "weaponIcon/" .. weapon:get_Item "weaponImg")
    for i = 0, (skills and skills.Count or 0) - 1 do
        local skill = Configs.RoleSkills[skills:get_Item(i)]
        if skill then View.picture(self:copy("killer/skills/skill", tostring(skill.Id)), "bufferIcon/" .. skill.Icon) end
    end
end

-- What needed nobody's help, as the poison.
function GazeKillerView:tell_of(cause)
    self:text("nobody/title", cause)
    require("Battle").remember_killer(cause)
end

function GazeKillerView:show_killer(killer)
    local rank = Configs.Rank[tonumber(killer:get_Item "killerDan")]
    local level = Texts.get(LEVEL_TEXT):gsub("{0}", killer:get_Item "killerLv")
    self:text("killer/name", killer:get_Item "killerName")
    self:text("killer/standing", rank and level .. "   " .. Texts.of(rank.RankNameKey) or level)
    if rank then self:at("killer/badge"):Get(Engine.Image).Sprite = ResHelper.LoadSprite(rank.Icon) end
end

return GazeKillerView
