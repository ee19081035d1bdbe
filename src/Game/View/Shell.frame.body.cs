using Tavrin.Engine;

namespace Tavrin.View;

// Shell: delete this file when the aim assist comes.
public interface IAimed
{
    uint playerNetID { get; }
    Transform AutoAimAnchor { get; }
    float height { get; }
    bool IsLocalPlayer { get; }
    bool Over { get; }
}
