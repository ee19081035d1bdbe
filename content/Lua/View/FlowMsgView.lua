-- A line that rises to its place, and goes by itself.
local FlowMsgView = View.new "FlowMsgView"

local SECONDS, RISE_SECONDS, RISE, WIDEST = 3, 0.2, 30, 1500
local WIDTH_A_SECOND = 250 -- that one reads: a long line stays longer
local ABOVE_BAG = Engine.Vector2(0, -52) -- else it hides the rows that one wants next
local BELOW_KILLER = Engine.Vector2(0, -312) -- whose name he wants to read
local BELOW_TOOLS = Engine.Vector2(0, -280) -- of the HUD editor

local function is_shown(view)
    local screen = ViewHelper.getShowViewObj(view)
    return screen and screen.ActiveInScene
end

function FlowMsgView:_Init()
    self:text("text", self.arguments[1])
    local text = self:at "text"
    local width = text:Get(Engine.Text).PreferredWidth
    if width > WIDEST then text:Add(Engine.LayoutElement).PreferredWidth = WIDEST end
    self.seconds = math.max(SECONDS, width / WIDTH_A_SECOND)
    self.usual = self.rectTransform.AnchoredPosition
    self:float(RISE)
end

-- Also once more, for whoever is told the same again while it shows.
function FlowMsgView:float(rise)
    local rect, group = self.rectTransform, self.gameObject:Get(Engine.CanvasGroup)
    Engine.Tweens.Kill(rect)
    group.Alpha = 1
    Engine.Tweens.Value(0, 1, self.seconds, function(part)
        -- The bag may open or close below it.
        local place = is_shown(ViewType.HudEditorView) and BELOW_TOOLS or is_shown(ViewType.BagView) and ABOVE_BAG or is_shown(ViewType.GazeKillerView) and BELOW_KILLER or self.usual
        rect.AnchoredPosition = place - Engine.Vector2(0, rise * math.max(0, 1 - part * self.seconds / RISE_SECONDS))
        if part > 0.8 then group.Alpha = (1 - part) / 0.2 end
        if part == 1 then self:close() end
    end, rect)
end

return FlowMsgView
