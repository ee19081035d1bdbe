using System.IO.Compression;
using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;
using Tavrin.Engine;

namespace Tavrin.Tests;

/// <summary>
/// Writes down what each test shows and plays: widgets, models, lines, cameras and sounds, whenever one of them is different.
/// build/compare-screens asks for it by the variable SCREEN_NOTES, and compares two versions of the game.
/// </summary>
static partial class ScreenNotes
{
    const int FramesBetween = 10;
    const int FramesHeld = 9, FramesFree = 3;
    const float PixelsTurned = 250;
    /// <summary>What is farther away is too small to be judged.</summary>
    const float Sight = 60;

    static readonly MeshOf meshOf = typeof(Graphic).GetMethod("GetMesh", BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<MeshOf>();
    static readonly string? folder = Environment.GetEnvironmentVariable("SCREEN_NOTES");
    /// <summary>
    /// He walks, jumps, aims, fires, loads, ducks, talks, marks, heals, uses his skill, and opens and closes his bag and the map.
    /// A spectator reads about whom he watches, and goes on to the next.
    /// </summary>
    static readonly EKey[] encore =
    [
        EKey.W, EKey.Space, EKey.D1, EKey.MouseRight, EKey.MouseLeft, EKey.R, EKey.C, EKey.T, EKey.MouseMiddle, EKey.H, EKey.Q, EKey.I, EKey.I, EKey.M, EKey.M, EKey.Tab, EKey.D, EKey.Tab,
    ];
    static readonly HashSet<string> seen = [];
    static readonly List<ShownWidget> widgets = [];
    static int frame;
    static string phase = "";
    static bool isTimed;

    delegate UiMesh MeshOf(Graphic graphic, out Material? material);

    /// <summary>Somebody compares.</summary>
    public static bool IsWanted => folder != null && !isTimed;

    /// <summary>Adds what the engine itself doesn't show.</summary>
    public static void Add(string line) => seen.Add(line);

    /// <summary>From here on the test's pictures depend on the machine's speed, and are left out.</summary>
    public static void UseRealTime() => isTimed = true;

    public static void AfterFrame()
    {
        if (IsWanted && ++frame % FramesBetween == 0) GameWorld.WithoutListening(static () => Look(phase));
    }

    /// <summary>The file of this process gets the test's name and what it showed.</summary>
    public static void EndTest(string name)
    {
        if (folder == null) return;
        // Without a frame there is nothing to see but what the test before has shown.
        if (!isTimed && frame > 0) GameWorld.WithoutListening(static () =>
        {
            // What should have gone by now was seen before, too.
            Look(", at the end");
            seen.UnionWith(Leftovers.List());
            PlayOn();
        });
        using (var file = new StreamWriter(new GZipStream(File.Open(Path.Combine(folder, $"{Environment.ProcessId}.gz"), FileMode.Append), CompressionLevel.Fastest)))
            foreach (var line in seen) file.WriteLine($"{OneLine(name)}\t{line}");
        seen.Clear();
        frame = 0;
        isTimed = false;
    }

    /// <summary>What a test has left behind may show only when its player goes on.</summary>
    static void PlayOn()
    {
        phase = ", once more";
        foreach (var key in encore)
        {
            Input.FeedKey(key, isDown: true);
            Input.FeedLook(new(PixelsTurned, 0));
            GameWorld.RunFrames(FramesHeld);
            Input.FeedKey(key, isDown: false);
            GameWorld.RunFrames(FramesFree);
        }
        phase = "";
    }

    static void Look(string when)
    {
        widgets.Clear();
        Canvases.ListShown(widgets);
        foreach (var widget in widgets) Note(widget, when);
        foreach (var camera in Camera.Running) Look(camera, when);
        foreach (var animator in Scenes.FindComponents<Animator>()) Look(animator, when);
        if (AudioListener.Current is { } ears) seen.Add($"heard from {PathOf(ears)}{when}");
        foreach (var source in Scenes.FindComponents<AudioSource>())
            if (source is { IsPlaying: true, IsMuted: false }) seen.Add($"sound {source.Clip}: volume {source.Volume:0.0}, {(source.SpatialBlend > 0 ? "from its place" : "everywhere")}{when}");
    }

    static void Look(Camera camera, string when)
    {
        seen.Add($"{PathOf(camera)}: {camera.FieldOfView:0}° wide{when}");
        foreach (var effect in camera.SceneObject.GetAll<ImageEffect>())
            if (effect is { IsRunning: true, IsIdle: false }) Look(effect, when);
        var view = camera.Frustum;
        foreach (var renderer in Renderer.Running)
        {
            if (renderer is SceneryRenderer || renderer.IsInUi || renderer.IsBeyondDetail || (camera.CullingMask & 1 << (int)renderer.SceneObject.Layer) == 0) continue;
            var bounds = renderer.Bounds;
            if (Vector3.Distance(bounds.Center, camera.Transform.Position) < Sight && view.Touches(bounds)) Note(renderer, camera, when);
        }
    }

    /// <summary>What it does to the whole picture: with what it would draw it last.</summary>
    static void Look(ImageEffect effect, string when)
    {
        if (Graphics.Device != null) return;
        var last = "";
        var device = new BlindDevice { OnBlit = material => last = LookOf(material) };
        Graphics.Device = device;
        var picture = RenderTexture.Take(64, 64);
        effect.Run(picture, picture);
        var needed = device.Targets.Count;
        effect.Run(picture, picture);
        picture.GiveBack();
        Graphics.Device = null;
        seen.Add($"{PathOf(effect)}: {effect.GetType().Name} draws {last}{when}");
        if (device.Targets.Count > needed) seen.Add($"{PathOf(effect)}: {effect.GetType().Name} keeps pictures, and takes others for each frame{when}");
    }

    static void Look(Animator animator, string when)
    {
        foreach (var movement in MovementsOf(animator)) seen.Add($"{PathOf(animator)} moves: {movement}{when}");
    }

    public static IEnumerable<string> MovementsOf(Animator animator)
    {
        if (!animator.IsRunning || animator.Controller is not { } controller) yield break;
        for (var layer = 0; layer < animator.LayerCount; layer++)
        {
            if (animator.GetLayerWeight(layer) < 0.05f) continue;
            var current = animator.CurrentState(layer).ShortHash;
            if (controller.Layers[layer].States.Find(state => Animator.Hash(state.Name) == current) is { } state) yield return $"{controller.Layers[layer].Name} {state.Name}";
        }
    }

    static void Note(ShownWidget widget, string when)
    {
        if (LookOf(widget) is { } look) seen.Add($"{PathOf(widget.Graphic)}: {look}{when}");
    }

    /// <summary>Null when nothing of it can be seen.</summary>
    public static string? LookOf(ShownWidget widget)
    {
        var graphic = widget.Graphic;
        var color = (graphic.Color * graphic.Tint).AsVector * new Vector4(1, 1, 1, widget.Alpha);
        if (color.W < 0.05f) return null;
        var what = graphic switch
        {
            Text said => $"\"{WithoutClocks(said.Value)}\" {said.FontSize:0} high",
            Image { Sprite: { } sprite } => sprite.Name,
            _ => graphic.GetType().Name,
        };
        if (graphic is Image { Fill: < 1 } gauge) what += $" {gauge.Fill:0.0} full";
        if (graphic.Material is { } material) what += $" as {LookOf(material)}";
        if (PlaceOf(widget) is not { } place) return null;
        if (graphic is not Text text || !Clock().IsMatch(text.Value)) what += ShapeOf(meshOf(graphic, out _).Vertices);
        return $"{what} at {place}, colour {color.X:0.0} {color.Y:0.0} {color.Z:0.0} {color.W:0.0}";
    }

    /// <summary>Null when nothing of it is in the window.</summary>
    static string? PlaceOf(ShownWidget widget)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        widget.Graphic.Rect.GetWorldCorners(corners);
        var (right, up) = (corners[3] - corners[0], corners[1] - corners[0]);
        if (widget.Graphic.Canvas is { IsWorld: true }) return $"its place in the world, {right.Length():0.0} × {up.Length():0.0} m";

        var (min, max) = (corners[0].AsVector2(), corners[0].AsVector2());
        foreach (var corner in corners) (min, max) = (Vector2.Min(min, corner.AsVector2()), Vector2.Max(max, corner.AsVector2()));
        var shown = new Rect(min, max - min).Intersect(new(-Canvas.Size / 2, Canvas.Size));
        var place = $"{min.X:0} {min.Y:0}, {right.Length():0} × {up.Length():0}";
        if (MathF.Abs(right.Y) > 0.01f) place += $", turned {MathF.Atan2(right.Y, right.X) * Maths.ToDegrees:0}°";
        if (widget.Clip is { } clip && shown.Intersect(clip) is var left && left != shown) (shown, place) = (left, $"{place}, cut to {left.Width:0} × {left.Height:0}");
        return shown.Width < 1 || shown.Height < 1 ? null : place;
    }

    /// <summary>What a widget covers, in canvas units: letters may stand beside the rectangle that was meant for them.</summary>
    public static (Vector2 Min, Vector2 Max) ExtentOf(Graphic graphic)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref readonly var corner in meshOf(graphic, out _).Vertices)
        {
            var place = graphic.Transform.TransformPoint(corner.Position).AsVector2();
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }
        return (min, max);
    }

    /// <summary>Letters, corners and gauges: where the corners lie on the whole, and how bright they are.</summary>
    static string ShapeOf(ReadOnlySpan<UiVertex> corners)
    {
        var (sum, spread, light) = (Vector2.Zero, 0f, 0L);
        foreach (ref readonly var corner in corners)
        {
            sum += corner.Position.AsVector2();
            spread += corner.Position.Length();
            light += (corner.Color & 0xFF) + (corner.Color >> 24);
        }
        var count = Math.Max(corners.Length, 1);
        return $" of {corners.Length} corners ({sum.X / count:0} {sum.Y / count:0}, {spread / count:0}, {light / count})";
    }

    static string LookOf(Material material) => material.Shader + LookOf(material.Values);

    static string LookOf(IReadOnlyDictionary<string, Vector4> values) =>
        string.Concat(values.OrderBy(static value => value.Key, StringComparer.Ordinal).Select(static value => $" {value.Key} {value.Value:0.0}"));

    static void Note(Renderer renderer, Camera camera, string when)
    {
        if (renderer is ParticleSystem)
        {
            // Where they fly is drawn by lot, but not from where.
            var source = camera.WorldToScreen(renderer.Transform.Position) / new Vector3(camera.PixelSize, 1);
            seen.Add($"{PathOf(renderer)}: particles from {source.X:0.0} {source.Y:0.0}, {source.Z:0} m away{when}");
            return;
        }
        var place = camera.WorldToScreen(renderer.Bounds.Center) / new Vector3(camera.PixelSize, 1);
        var size = renderer.Bounds.Size;
        var look = renderer.Overrides is { } own ? LookOf(own.Vectors) : "";
        seen.Add($"{PathOf(renderer)}: {renderer.GetType().Name} {renderer.SharedMaterial}{look} of {size.X:0.0} × {size.Y:0.0} × {size.Z:0.0} m at {place.X:0.0} {place.Y:0.0}, {place.Z:0} m away{when}");
    }

    static string PathOf(Component component)
    {
        var path = component.SceneObject.Name;
        for (var above = component.SceneObject.Parent; above != null; above = above.Parent) path = $"{above.Name}/{path}";
        return path;
    }

    /// <summary>Clocks show how fast the machine is, not what the game is like.</summary>
    static string WithoutClocks(string text) => Clock().Replace(OneLine(text), "clock");

    static string OneLine(string text) => text.ReplaceLineEndings(" ").Replace('\t', ' ');

    [GeneratedRegex(@"\d+:\d\d|\d+ ?(ms|FPS)")]
    private static partial Regex Clock();
}
