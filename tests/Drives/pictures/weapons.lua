-- options: --set ServerConfig.enableTestCommands=true
-- Pictures of each weapon from behind, from the side and down its sights. docs/weapon.md tells how to run it.
local arms, lobby, play = require "lib/arms", require "lib/lobby", require "lib/play"

-- A plus fits a scope.
local ALL = [[10101001 10101002 10101003 10102001 10103001 10103002 10104001 10105005 10106001 10106002 10201001 10201002
    10201002+20102001 10101003+20102002 10101002+20102004 10103002+20102005 10107001 10107002 10301002 10301003]]
local LANE_X, FIRST_Z, STEP_METRES = 99.6, 33, 1.5
local QUARTER_TURN = Engine.Vector2(-850, 0)

lobby.enter("Training")
Engine.Scenes.FindObject("Canvas/ControlPlayerView"):Add(Engine.CanvasGroup).Alpha = 0
local z = FIRST_Z
for name in (Drive.Argument "weapons" or ALL):gmatch "%S+" do
    local id, scope = name:match "(%d+)%+?(%d*)"
    -- A step on, away from what he has dropped.
    z = z + STEP_METRES
    arms.stand_at(LANE_X, z)
    local weapon = arms.take(tonumber(id))
    if scope ~= "" then arms.pick_up(tonumber(scope)) end
    play.pass(0.8)
    play.shot(name .. "-behind")

    play.hold "E"
    Engine.Input.FeedLook(QUARTER_TURN)
    play.pass(0.3)
    play.shot(name .. "-side")
    play.release "E"
    play.pass(0.5)

    if not weapon:IsNoAimWeaponType() then
        play.hold "MouseRight"
        play.pass(0.7)
        play.shot(name .. "-sights")
        play.release "MouseRight"
        play.pass(0.3)
    end
    arms.drop()
end
