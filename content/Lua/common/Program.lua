-- Small things that the program asks the scripts for.
LuaUtil = { getShowViewGameobject = ViewHelper.getShowViewObj }

-- Nothing is kept here between screens.
LuaResHelper = { UnloadAll = function() end }
