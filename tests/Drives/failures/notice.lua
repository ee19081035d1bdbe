-- The lobby tells what is wrong with the player's files.
local play = require "lib/play"

local said = play.text "MessageView/box/text"
for id, row in pairs(Configs.DescTxt) do
    if row.EN == said then play.tell("reads text " .. id) end
end
play.click "MessageView/box/buttons/confirm"
play.gone "MessageView"
