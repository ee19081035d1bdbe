namespace Tavrin.Render;

/// <summary>What a material is drawn on. Each has shaders of its own.</summary>
public enum ELookShape
{
    Model,
    /// <summary>A model on bones.</summary>
    Figure,
    /// <summary>Flat particles, lines and trails.</summary>
    Ribbon,
}
