-- options: --set BattleModel.1001.PreBattleTime=100000 --set Guidance.1.Time=100000 --set ServerConfig.enableAI=false --set BattleMatch.9.MaxCount=1 --set PoisonCircleConfig.1.PoisonSafeTime=2000 --set ServerConfig.enableTestCommands=true
-- A new profile plays Training, leaves a deck and plays four short battles, and is led through the first three of these.
-- A server's clock does not wait for a slow client. So the warm-up and the first hint last until he ends them, and he flies on a host.
local flight, lobby, play, players = require "lib/flight", require "lib/lobby", require "lib/play", require "lib/players"
local hints = require "lib/hints"
local Battle, Profile = require "Battle", require "Profile"

local WarmUp = require("reflection").find "Tavrin.Battle.GameStatePreBattle"
local DEADLY = -1000

local function walk_and_look()
    players.wait_for_state(players.me(), "Ready")
    players.step_back()
    hints.look_around()
end

local function warm_up_on_a_server()
    lobby.enter "Survival"
    walk_and_look()
    Battle.quit()
end

-- From the deck to his death on the ground.
local function practise()
    play.click "LobbyView/content/modes/Survival/practice"
    lobby.wait_for_battle()
    walk_and_look()
    Drive.FindComponents(WarmUp, false):get_Item(0).remainTime = 0
    flight.jump()
    players.wait_for_state(players.me(), "Alive")
    play.pass(1)
    players.me().CharDataOwner:Cmd_testChangeHp(DEADLY)
end

local seen = hints.watch()
lobby.enter "Training"
play.pass(2)
Battle.quit()
assert(#seen == 0, "Training has shown a hint")

for battle, play_battle in ipairs { warm_up_on_a_server, practise, practise, practise, practise } do
    seen = hints.watch()
    play_battle()
    if battle == 1 then play.widget "LobbyView" else play.click "ResultView/box/back" end -- who leaves the deck has no result
    local all = table.concat(seen, " ")
    play.tell("battle " .. battle .. ": " .. all)
    assert(Profile.fights { Id = Battle.SURVIVAL } == battle - 1, "he has fought in all but the first")
    assert((seen.Move or false) == (battle == 1) and (seen.Rotate or false) == (battle == 1), all)
    assert((#seen > 0) == (battle <= 4), all)
end
