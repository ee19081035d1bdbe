-- What testers get behind the button "GM".
Test = {}

function Test.showGmView()
    if ViewHelper.getShowViewObj(ViewType.GmView) then return ViewHelper.closeView(ViewType.GmView) end
    if GameMain.instance.AllowsGm then ViewHelper.showView(ViewType.GmView) end
end
