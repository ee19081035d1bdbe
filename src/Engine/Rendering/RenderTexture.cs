namespace Tavrin.Engine;

/// <summary>A picture that a camera draws into. Its pixels live with the window, not here.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height, []);
