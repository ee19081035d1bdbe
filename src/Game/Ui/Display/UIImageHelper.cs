using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>What the scripts do to pictures.</summary>
public static class UIImageHelper
{
    public static void SetNativeSize(Image? image)
    {
        if (image.IsAlive()) image.SetNativeSize();
    }
}
