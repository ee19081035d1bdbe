using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Fits the UI to the shape of the screen.</summary>
public static class ScreenResizeHelper
{
    static int width = 2340, height = 1080;

    /// <summary>The screen is at most as wide as the one that the UI is designed for.</summary>
    public static bool isFitWidth => (float)width / height <= 2.1666667f;

    /// <summary>Takes the size of the screen as it is now.</summary>
    public static void Init() => (width, height) = (Screen.Width, Screen.Height);
}
