-- The motions that the player has taken along. A click plays one, and so does its number.
local frame, Wardrobe = require "frame", require "Wardrobe"

local BattleMotionShowView = View.new "BattleMotionShowView"
BattleMotionShowView.folder = "Assets/GameAssets/UI/Battle/"

local NUMBER_KEYS = 9

function BattleMotionShowView:_Init()
    local motions = Wardrobe.motions()
    for number, id in ipairs(motions) do
        local row, path = Configs.Expression_Action[id], "box/" .. id
        View.picture(self:copy("box/tile", tostring(id)):Find "picture", Wardrobe.motion_picture(id))
        self:text(path .. "/name", Texts.of(row.NameKey))
        self:text(path .. "/number", tostring(number))
        self:on_click(path, function() self:play(id) end)
    end
    self:show("box/none", #motions == 0)
    self:on_click("outside", function() self:close() end)
    function self.watch_keys()
        for number = 1, math.min(#motions, NUMBER_KEYS) do
            if Engine.Input.WasPressed(Engine.EKey["D" .. number]) then return self:play(motions[number]) end
        end
    end
    frame.each(self.watch_keys)
end

function BattleMotionShowView:play(id)
    EventCenter.fireForLua("MSG_MOTION_SHOW", id)
    self:close()
end

function BattleMotionShowView:_OnDestroy()
    View._OnDestroy(self)
    frame.stop(self.watch_keys)
    EventCenter.fireForLua "MSG_MOTION_CLOSE"
end

return BattleMotionShowView
