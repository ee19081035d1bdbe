-- The chat of a battle.
local play = require "lib/play"

local COOLDOWN = "ControlPlayerView/chatBgBtn/Mask"

local talk = { PANEL = "ControlPlayerView/TalkSubView/" }
talk.ROWS = talk.PANEL .. "MsgScrollView/Viewport/content"

function talk.text_of(row)
    return row:Find("Text"):Get(Engine.Text).Value
end

function talk.wait_for_row(words)
    return play.wait_for("a row with " .. words, function()
        for _, row in ipairs(play.children(talk.ROWS)) do
            if talk.text_of(row):find(words, 1, true) then return row end
        end
    end)
end

function talk.open(tab)
    play.gone(COOLDOWN)
    play.tap "Enter"
    play.click(talk.PANEL .. "Tab/" .. tab)
end

function talk.write(text)
    Engine.Input.FeedText(text)
    play.tap "Enter"
end

return talk
