using System.Collections;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Places the window without a frame, so that several copies of the game fit one screen.</summary>
public sealed class AdjustAppWindow : Component
{
    /// <summary>The upper left corner, in pixels of the screen.</summary>
    public int posX, posY;
    public int windowW = 640, windowH = 480;
    /// <summary>The number of this copy: each waits for the one before.</summary>
    public int appIndex;

    /// <summary>A routine; start it where it is wanted.</summary>
    public IEnumerator SetWindowPos()
    {
        yield return Wait.Seconds((appIndex + 1) * 0.1f);
        Log.log("设置窗口位置的结果：" + Screen.PlaceWindow(posX, posY, windowW, windowH));
    }
}
