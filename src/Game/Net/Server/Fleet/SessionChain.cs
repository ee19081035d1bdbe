namespace Tavrin.Net;

/// <summary>
/// One player's sessions for a round. Each is the hash of the next: whoever overhears one cannot make the next, and a
/// server that was told the hash of the first knows every new one.
/// </summary>
/// <param name="secret">Makes them all, so it goes to nobody.</param>
public sealed class SessionChain(string secret)
{
    const int MostRenewals = 100;

    int given;

    public string First { get; } = Hash(secret, MostRenewals);

    /// <summary>The first one, and then a new one for each call. The last is given again and again.</summary>
    public string Next() => Hash(secret, MostRenewals - Math.Min(given++, MostRenewals));

    /// <param name="players">By the hash of their first session.</param>
    /// <returns>Null for a session that is nobody's.</returns>
    public static FleetPlayer? Find(Dictionary<string, FleetPlayer> players, string session)
    {
        for (var renewal = 0; renewal <= MostRenewals; renewal++)
        {
            session = FleetAnnotations.Hash(session);
            if (players.TryGetValue(session, out var player)) return player with { Renewal = renewal };
        }
        return null;
    }

    static string Hash(string text, int times)
    {
        for (; times > 0; times--) text = FleetAnnotations.Hash(text);
        return text;
    }
}
