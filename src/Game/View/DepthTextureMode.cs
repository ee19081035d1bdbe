namespace Tavrin.View;

/// <summary>Whether cameras keep the depth of what they see, for effects that ask for it.</summary>
public enum DepthTextureMode
{
    None = 0,
    Depth = 1,
}
