namespace Tavrin.Social;

/// <inheritdoc/>
public sealed class PlatformFaceBook : PlatformBase;
