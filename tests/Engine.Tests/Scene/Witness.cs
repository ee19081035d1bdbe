/*
 * Turns callbacks into text that a test can compare. All witnesses add to one static list, which
 * shows their order among each other; Take empties it, and so does Statics.Reset.
 */
namespace Tavrin.Engine.Tests;

/// <summary>Writes down each callback, and does what the test wants in it.</summary>
public sealed class Witness : Component
{
    public static readonly List<string> Seen = [];

    public string Label = "w";
    /// <summary>
    /// This and the next three fields are there to be copied: a plain value, references to an
    /// object and to components, and a collection.
    /// </summary>
    public int Number;
    public SceneObject? Friend;
    public Component[]? Friends;
    public Dictionary<string, int> Own = [];
    public Action<string>? Act;

    static Witness() => Statics.OnReset(Seen.Clear);

    protected override void OnCreated() => Note("created");
    protected override void OnEnabled() => Note("enabled");
    protected override void OnStart() => Note("start");
    protected override void OnFixedStep() => Note("step");
    protected override void OnFrame() => Note("frame");
    protected override void OnLateFrame() => Note("late");
    protected override void OnDisabled() => Note("disabled");
    protected override void OnDestroyed() => Note("destroyed");

    void Note(string what)
    {
        // Noted before the act, so callbacks the act sets off are listed after this one, and an
        // act that throws is still recorded.
        Seen.Add($"{Label} {what}");
        Act?.Invoke(what);
    }

    public static string Take()
    {
        var text = string.Join(", ", Seen);
        Seen.Clear();
        return text;
    }
}
