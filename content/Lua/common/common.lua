-- What all other scripts take for granted. The program loads this first, and then Main.
require "Configs"
require "common/LuaEventCenter"
require "common/Texts"
require "common/Task"
require "common/View"
require "common/ViewHelper"

-- The program calls this before it unloads the assets that nobody holds.
LuaResHelper = { UnloadAll = function() collectgarbage() end }
