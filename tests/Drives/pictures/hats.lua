-- Every hair and a hood on both bodies, bare and under every helmet and hat, from the front and from behind. docs/cast.md shows it.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local find = require("reflection").find

local Vector3 = Engine.Vector3
local AvatarManager, ELayer = find "Tavrin.Items.AvatarManager", find "Tavrin.Engine.ELayer"
find "Tavrin.Items.AvatarChar"
local FACE = 50000007
local BODIES = { { 50000019, 50000034 }, { 50000119, 50000134 } } -- with a jacket each
local HAIR = { 50000001, 50002001, 50002002, 50000101, 50002003, 50002007 }
local HATS = { 0, 30200001, 30200002, 30200003, 30200011, 30200012, 50001001, 50001008 } -- the last two take the place of the hair
local FOOT, COLUMN_METRES, ROW_STEP, EYE = Vector3(100, 0, 60), 0.7, Vector3(0, 0.68, 0.45), Vector3(0, 4.1, -6.4)

lobby.enter "Training"
play.pass(1)
Engine.Scenes.FindObject("Canvas/ControlPlayerView"):Add(Engine.CanvasGroup).Alpha = 0
local rig = players.me().Actor.playerController
rig.m_CamControl.Enabled = false

for row = 0, 2 * #HAIR - 1 do
    for column = 0, 2 * #HATS - 1 do
        local body, hat = BODIES[math.floor(column / #HATS) + 1], HATS[column % #HATS + 1]
        local outfit = { body[1], body[2], FACE, HAIR[row % #HAIR + 1], hat ~= 0 and hat or nil }
        local figure = AvatarManager.instance:CreateAvatar("figure", outfit, nil, ELayer.Default, nil).Transform
        figure.Position = FOOT + Vector3((column - #HATS + 0.5) * COLUMN_METRES, 0, 0) + ROW_STEP * row
        figure.Euler = Vector3(0, row < #HAIR and 180 or 0, 0)
    end
end
rig.m_FpCamera.Transform.Position = FOOT + EYE
play.pass(2)
play.shot "hats"
