using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// Tells one build of the game from another: a digest of the program's sources, a hyphen, and one of the content's. The
/// list of the packs that ship with the program has it.
/// </summary>
public static class BuildMark
{
    public const char Hyphen = '-';

    static string? text;

    static BuildMark() => Statics.OnReset(() => text = null);

    /// <summary>This build's. Empty where no packs ship, or their list is damaged.</summary>
    public static string Text => text ??= ShippedPacks.ReadManifest()?.ver ?? "";

    /// <summary>What friends compare who cannot play together.</summary>
    public static string Version => $"Ver {ClientConst.clientVersion}  {Text}";

    /// <summary>Whether packs were made for this program. They may bring other content, but their scripts call it.</summary>
    public static bool IsFor(BundleRoot packs) => ProgramOf(packs.ver ?? "") == ProgramOf(Text);

    static string ProgramOf(string mark) => mark.Split(Hyphen)[0];
}
