using Raylib_cs;

namespace Tavrin.Engine.Desktop;

/// <summary>Runs the engine in a window: draws, plays sound, and reads keys and mouse.</summary>
public sealed class DesktopHost
{
    const int LeastWidth = 640, LeastHeight = 360;
    /// <summary>What a title bar and a task bar may take of the monitor.</summary>
    const int BarsHeight = 100;

    readonly DesktopOptions options;
    readonly GraphicsDevice device;
    readonly InputFeed input = new();
    readonly WindowManners manners = WindowManners.OfSystem();
    readonly List<(double Seconds, string File)> shots;

    /// <summary>Nobody sees a minimised window, unless a picture of it is due.</summary>
    bool isDrawn;
    bool isFull, hasPicture, wasFocused;
    double drawingBegan;

    DesktopHost(DesktopOptions options)
    {
        this.options = options;
        shots = [.. options.Shots.OrderBy(static s => s.Seconds)];
        Gl.Load();
        device = new GraphicsDevice();
        Graphics.Device = device;
        Screen.WindowPlacer = PlaceWindow;
        Screen.Dpi = Raylib.GetWindowScaleDPI().X * 96;
        Device.SharedClipboard = (Raylib.GetClipboardText_, Raylib.SetClipboardText);
        Input.KeyLetter = manners.LetterAt;
        UiAtlas.Shared.Reserve();
        SoundOutput.Open();
        Device.GraphicsCard = $"{Gl.Text(Gl.RendererName)}, OpenGL {Gl.Text(Gl.Version)}";
        Quality.MostSamples = Gl.Number(Gl.MaxSamples);
        if (IsSoftware) Quality.Select(Quality.FluentLevel = 2);
    }

    /// <summary>The player sees a picture, so he can be told there.</summary>
    public static bool IsShown { get; private set; }

    /// <summary>OpenGL draws without a graphics card, so the finer profiles are too slow.</summary>
    public static bool IsSoftware => Gl.Text(Gl.RendererName).Contains("llvmpipe", StringComparison.Ordinal);

    /// <summary>What the last frame cost the graphics card.</summary>
    public DrawCounts Counts => device.Counts;

    bool IsShotDue => shots.Count > 0 && Time.Real >= shots[0].Seconds;

    /// <summary>
    /// Opens a window, calls <paramref name="start"/>, and runs frames until the player or the program ends it.
    /// Returns the exit code; where no window can be opened, that is 1, after a line that says why.
    /// </summary>
    public static int Run(DesktopOptions options, string title, Action<DesktopHost> start)
    {
        if (Display.FindProblem() is { } problem)
        {
            StartNotice.Tell(problem);
            return 1;
        }
        // Until there is a picture it would be empty, and perhaps of another size.
        Raylib.SetConfigFlags(ConfigFlags.AlwaysRunWindow | ConfigFlags.ResizableWindow | ConfigFlags.HiddenWindow);
        WindowErrors.EndProgram();
        Raylib.InitWindow(options.Width, options.Height, title);
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        ChooseSize(options);
        Raylib.SetWindowMinSize(Math.Min(LeastWidth, options.Width), Math.Min(LeastHeight, options.Height));
        if (options.Icon is { } icon) SetIcon(icon);
        // Escape belongs to the game.
        Raylib.SetExitKey(KeyboardKey.Null);
        var host = new DesktopHost(options);
        FrameLoop.Receive.Add(host.BeginFrame);
        // Apart, so that the window lives on where drawing fails.
        FrameLoop.Send.Add(host.DrawFrame);
        FrameLoop.Send.Add(host.EndFrame);
        start(host);
        FrameLoop.Run();
        SoundOutput.Close();
        Screen.WindowPlacer = null;
        Device.SharedClipboard = null;
        Input.KeyLetter = null;
        Graphics.Device = null;
        Raylib.CloseWindow();
        return FrameLoop.ExitCode;
    }

    /// <summary>The same without a window, as a server runs: nothing is drawn or heard.</summary>
    public static int RunHeadless(DesktopOptions options, Action start)
    {
        FrameLoop.Receive.Add(() =>
        {
            if (Time.Real >= options.QuitAfter) FrameLoop.Quit();
        });
        start();
        FrameLoop.Run();
        return FrameLoop.ExitCode;
    }

    /// <summary>Saves what the window shows at the end of the next frame, as a picture.</summary>
    public void SaveShot(string file) => shots.Insert(0, (0, file));

    /// <summary>On a fine screen it has more pixels. A window larger than the monitor would hide its edges, and the buttons there.</summary>
    static void ChooseSize(DesktopOptions options)
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (mostWide, mostHigh) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        if (mostWide <= 0) return;
        var scale = Math.Max(1, Raylib.GetWindowScaleDPI().X);
        var (width, height) = (Math.Min(mostWide, (int)(options.Width * scale)), Math.Min(mostHigh, (int)(options.Height * scale)));
        if ((width, height) != (Raylib.GetScreenWidth(), Raylib.GetScreenHeight()))
        {
            Raylib.SetWindowSize(width, height);
            var corner = Raylib.GetMonitorPosition(monitor);
            Raylib.SetWindowPosition((int)corner.X + (mostWide - width) / 2, (int)corner.Y + (mostHigh - height) / 2);
        }
        // The system knows how much room its bars leave.
        if (mostHigh < height + BarsHeight * scale) Raylib.MaximizeWindow();
    }

    static unsafe void SetIcon(Texture icon)
    {
        // The window wants the top row first.
        var pixels = icon.Pixels.Chunk(icon.Width * 4).Reverse().SelectMany(static row => row).ToArray();
        fixed (byte* data = pixels)
            Raylib.SetWindowIcon(new Raylib_cs.Image { Data = data, Width = icon.Width, Height = icon.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
    }

    static void PlaceWindow(int left, int top, int width, int height)
    {
        Raylib.SetWindowState(ConfigFlags.UndecoratedWindow);
        Raylib.SetWindowPosition(left, top);
        Raylib.SetWindowSize(width, height);
    }

    void BeginFrame()
    {
        if (Raylib.WindowShouldClose() || Time.Real >= options.QuitAfter) FrameLoop.Quit();
        if (Screen.IsFull != isFull)
        {
            WindowManners.SwitchFullScreen();
            isFull = Screen.IsFull;
        }
        Screen.Resize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        SoundOutput.Watch();
        if (!options.TakesInput) return;
        var isFocused = (bool)Raylib.IsWindowFocused();
        if (isFocused != Application.IsFocused) Application.SetFocus(isFocused);
        if (isFocused && !wasFocused) manners.ReadKeyboard();
        wasFocused = isFocused;
        manners.LetWrite(InputField.Focused != null);
        input.Update();
    }

    /// <summary>The second picture is the first that fits a full window: the system tells its size in between.</summary>
    void ShowPicture()
    {
        if (hasPicture && Raylib.IsWindowHidden()) Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        hasPicture = IsShown = true;
        Raylib.SwapScreenBuffer();
    }

    void DrawFrame()
    {
        drawingBegan = ThreadClock.Milliseconds;
        isDrawn = !Graphics.KeepsPicture && (!Raylib.IsWindowMinimized() || IsShotDue);
        if (isDrawn) device.DrawFrame();
    }

    void EndFrame()
    {
        Graphics.ClearRequests();
        while (isDrawn && IsShotDue)
        {
            Screenshot.Save(shots[0].File);
            shots.RemoveAt(0);
        }
        if (isDrawn) ShowPicture();
        Graphics.BusyMilliseconds += ThreadClock.Milliseconds - drawingBegan;
        Raylib.PollInputEvents();
    }
}
