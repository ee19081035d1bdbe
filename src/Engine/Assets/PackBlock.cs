namespace Tavrin.Engine;

/// <summary>Bytes of one or several assets, compressed together. What compression does not make smaller lies there as it is.</summary>
readonly record struct PackBlock(long Start, int PackedLength, int Length);
