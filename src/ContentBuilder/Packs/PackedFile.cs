namespace Tavrin.ContentBuilder.Packs;

/// <summary>A built file on its way into a pack: its path there, where it lies, and the other assets that it names.</summary>
/// <param name="State">Changes when the file does.</param>
sealed record PackedFile(string Path, string File, string State, string[] References);
