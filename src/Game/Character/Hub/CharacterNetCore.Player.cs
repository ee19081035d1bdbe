using Tavrin.App;
using Tavrin.Network;

namespace Tavrin.Character;

// Who simulates him, and who plays him. For a human both are his own client. A bot is simulated by some human's client,
// and played by nobody.
public sealed partial class CharacterNetCore
{
    internal const string OwnerIsUnclear = "A bot's owner is some human's client. PlayedBy is the person who plays the character, SimulatedBy the client that simulates it.";

    [Obsolete(OwnerIsUnclear, error: true)] public new Connection? Owner => Identity.Owner;

    /// <summary>Server: the client that moves him and decides for him. Null while he waits for one.</summary>
    public Connection? SimulatedBy => Identity.Owner;

    /// <summary>Server: the person who plays him, to be told what concerns him. Null for a bot, and for who is offline or spectates.</summary>
    public Connection? PlayedBy => CharData.IsRealPlayer ? Identity.Owner : null;

    /// <summary>Client: tells the person in front of the screen, where it is he who plays this character. Nobody hears it for anybody else.</summary>
    public void TellPlayer(EventName news)
    {
        if (IsLocalPlayer) EventCenter.fire(news);
    }

    /// <inheritdoc cref="TellPlayer(EventName)"/>
    public void TellPlayer<T1>(EventName<T1> news, T1 arg1)
    {
        if (IsLocalPlayer) EventCenter.fire(news, arg1);
    }

    /// <inheritdoc cref="TellPlayer(EventName)"/>
    public void TellPlayer<T1, T2>(EventName<T1, T2> news, T1 arg1, T2 arg2)
    {
        if (IsLocalPlayer) EventCenter.fire(news, arg1, arg2);
    }
}
