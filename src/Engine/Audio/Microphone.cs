namespace Tavrin.Engine;

/// <summary>Something to record from.</summary>
/// <param name="Open">Gives null where there is nothing behind the name. It may take a while: keep it off the main thread.</param>
public sealed record Microphone(string Name, Func<IRecording?> Open)
{
    static Microphone() => Statics.OnReset(Devices.Clear);

    /// <summary>The start adds what there is. The first is the one to use.</summary>
    public static List<Microphone> Devices { get; } = [];
}
