namespace Tavrin.Engine;

/// <summary>An asset in a pack: its place in an unpacked block, and its SHA-256.</summary>
readonly record struct PackEntry(string Path, int Block, int Start, int Length, byte[] Digest);
