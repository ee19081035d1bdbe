namespace Tavrin.Lobby;

/// <summary>A frame announces more than we are ready to hold. Nothing sensible can be read after it.</summary>
sealed class FrameTooLargeException(uint length) : Exception($"A frame of {length} bytes is too large");
