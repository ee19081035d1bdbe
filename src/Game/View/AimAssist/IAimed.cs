using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>Something that the aim assist can lock on to.</summary>
public interface IAimed
{
    uint playerNetID { get; }

    /// <summary>Its place, at the feet.</summary>
    Transform? AutoAimAnchor { get; }

    float height { get; }

    bool IsLocalPlayer { get; }

    /// <summary>It has left the battle.</summary>
    bool Over { get; }
}
