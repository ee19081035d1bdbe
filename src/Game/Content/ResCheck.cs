using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Checks the client's content at the start, and starts the scripts with it.</summary>
public sealed class ResCheck : Component
{
    public void CheckRes()
    {
        if (Assets.LoadBuiltIn<ClientConfig>(ClientConst.CLIENT_CONFIG_PATH) is { } config) ClientConst.Init(config);
    }
}
