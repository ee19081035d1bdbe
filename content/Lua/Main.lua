-- The program calls Start once everything is loaded.
Main = {}

function Main.Start(notice)
    GameMain.instance:OnGameStart()
end

return Main
