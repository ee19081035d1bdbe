using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>How the UI, designed for 2340 × 1080, fits the screen. The scripts read it, and hear of other sizes.</summary>
public static class ScreenResizeHelper
{
    const float DesignAspect = 2340f / 1080;

    static readonly List<CallBack> _onScreenResize = [];
    static float _ScreenWidth, _ScreenHeight;
    static Rect _ScreenSafearea;

    static ScreenResizeHelper()
    {
        Init();
        Statics.OnReset(Init);
    }

    /// <summary>The size of the screen in pixels, as it was recorded last.</summary>
    public static int width { get; private set; }
    /// <inheritdoc cref="width"/>
    public static int height { get; private set; }

    /// <summary>The screen is at most as wide as the design, so the UI keeps its width; else it keeps its height.</summary>
    public static bool isFitWidth => Aspect <= DesignAspect;

    static float Aspect => (float)width / height;

    /// <summary>Takes the size of the screen as it is now, and forgets all callbacks.</summary>
    public static void Init()
    {
        width = Screen.Width;
        height = Screen.Height;
        _onScreenResize.Clear();
        _UpdateSetting();
    }

    /// <summary>Looks whether the screen has another size. The scripts call it.</summary>
    public static void Update()
    {
        if (width != Screen.Width || height != Screen.Height)
        {
            width = Screen.Width;
            height = Screen.Height;
            // The callbacks still read the old sizes below.
            foreach (var callback in _onScreenResize.ToArray()) Guard.Run(() => callback());
        }
        _UpdateSetting();
    }

    /// <summary>Calls back when the screen has another size. One that is added twice is called twice.</summary>
    public static void AddCallback(CallBack callback)
    {
        foreach (var added in _onScreenResize)
            if (added == callback) EngineLog.Warning($"ScreenResizeHelper  AddCallback  duplicate ({callback})");
        _onScreenResize.Add(callback);
    }

    public static void RemoveCallback(CallBack callback)
    {
        var index = _onScreenResize.LastIndexOf(callback);
        if (index >= 0) _onScreenResize.RemoveAt(index);
    }

    public static void RemoveAllCallback() => _onScreenResize.Clear();

    /// <summary>Leaves each callback once.</summary>
    public static void ClearupCallback()
    {
        CallBack[] kept = [.. _onScreenResize.Distinct()];
        _onScreenResize.Clear();
        _onScreenResize.AddRange(kept);
    }

    /// <summary>How much the design must grow to cover the screen.</summary>
    public static float GetUIScale() => isFitWidth ? DesignAspect / Aspect : Aspect / DesignAspect;

    /// <summary>The screen in units of the UI.</summary>
    public static Vector2 ScreenSize() => isFitWidth ? new(2340, 2340f * height / width) : new(1080f * width / height, 1080);

    /// <summary>The smallest rectangle of the design's shape that covers the screen, in units of the UI.</summary>
    public static float GetScreenWidth() => _ScreenWidth;

    /// <inheritdoc cref="GetScreenWidth"/>
    public static float GetScreenHeight() => _ScreenHeight;

    /// <summary>The part of the screen that nothing covers, in pixels.</summary>
    public static Rect GetScreenSafearea() => _ScreenSafearea;

    /// <summary>Of a notch; screens here have none.</summary>
    public static float GetBangSize() => 0;

    /// <summary>Of a rail at the side; screens here have none.</summary>
    public static float GetRailSize() => 0;

    static void _UpdateSetting()
    {
        var (w, h) = ((float)width, (float)height);
        _ScreenHeight = isFitWidth ? h * 1080 / w * 2340 / 1080 : w * 1080 / h * 1080 / 2340;
        _ScreenWidth = isFitWidth ? h * 2340 / w * 2340 / 1080 : w * 2340 / h * 1080 / 2340;
        _ScreenSafearea = new Rect(Vector2.Zero, Screen.Size);
    }
}
