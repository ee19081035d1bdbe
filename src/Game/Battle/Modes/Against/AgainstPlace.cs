using Tavrin.Character;

namespace Tavrin.Battle;

/// <summary>
/// On the server: a place in a Team battle, with its line on the scoreboard. It is a person's or nobody's. While he does
/// not play, a bot may, and makes way when he comes.
/// </summary>
public sealed class AgainstPlace(string teamId)
{
    public string TeamId => teamId;

    /// <summary>Whose it is. His character stays his, also while a bot plays.</summary>
    public CharacterNetCore? Person { get; set; }

    /// <summary>He or a bot. Null where no spare bot was left.</summary>
    public CharacterNetCore? Player { get; set; }

    /// <summary>What all who have played in it have done.</summary>
    public AgainstPlayerDataModel? Record { get; set; }

    public EPresence State => Person?.CharData.Presence ?? EPresence.Bot;
}
