using System.Numerics;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Tools;

/// <summary>Four buttons, two of which call the item tips box to their side.</summary>
public sealed class test1 : Component
{
    /// <summary>The box shows no item's texts, so any will do.</summary>
    const int NoItem = 0;

    public float MinX, MaxX, MinY, MaxY;
    public Transform? genPos;
    public SceneObject? obj;

    SceneObject parent = null!;
    SceneObject button1 = null!, button2 = null!, button3 = null!, button4 = null!;

    public void onButton1(SceneObject button) { }
    public void onButton2(SceneObject button) => ShowTips.ShowItemTips(button.Rect!, NoItem);
    public void onButton3(SceneObject button) => ShowTips.ShowItemTips(button.Rect!, NoItem);
    public void onButton4(SceneObject button) { }
    public void AttackEdFeedback(int damage, bool isCritical) { }

    /// <summary>A place within the outer limits, and beside or above the inner ones.</summary>
    public Vector3 randPos()
    {
        var y = Randoms.Range(0, MaxY);
        var x = y > MinY ? Randoms.Range(-MaxX, MaxX)
            : Randoms.Range(0, 2) == 0 ? Randoms.Range(MinX, MaxX)
            : Randoms.Range(-MaxX, -MinX);
        return new Vector3(x, y, 0);
    }

    protected override void OnCreated()
    {
        parent = Scenes.FindObject("Canvas/Image")!;
        button1 = parent.Find("Button1")!;
        button2 = parent.Find("Button2")!;
        button3 = parent.Find("Button3")!;
        button4 = parent.Find("Button4")!;
    }

    protected override void OnStart()
    {
        UIEventListener.Get(button1).onDown = onButton1;
        UIEventListener.Get(button2).onDown = onButton2;
        UIEventListener.Get(button3).onDown = onButton3;
        UIEventListener.Get(button4).onDown = onButton4;
    }
}
