using Tavrin.Services.Lobby;

namespace Tavrin.Services.Backend;

/// <summary>
/// Deals out clothes, so that fifty on one deck differ in outline and colour: no head comes twice with the same jacket.
/// A jacket that one of the people wears is left to him, so that he finds himself.
/// </summary>
/// <param name="people">The clothes of those who play in the same battle.</param>
sealed class BotOutfits(Catalog catalog, IEnumerable<List<int>> people)
{
    const int Male = 1, Female = 2;

    const int BotsPerSuit = 12;

    /// <summary>Each has a portrait, <c>bot_1</c> and so on; Battle.lua counts them too, in BOT_PORTRAITS.</summary>
    static readonly (int Id, int Sex)[] heads =
    [
        (50002001, Male), (50000101, Female), (50001001, Male), (50002005, Male), (50002006, Female),
        (50002002, Male), (50002003, Female), (50002004, Female), (50001008, Male), (50002007, Male),
    ];

    static readonly int[] jackets = [50002008, 50001003, 50002009, 50002011, 50000134, 50002012, 50002010, 50002013, 50000034];
    static readonly int[] backs = [50000018, 50001006, 50002014, 50002015];
    static readonly int[] suits = [50100001, 50100002];

    /// <summary>Fewer would not do for fifty bots. With more people than that, only their head with their jacket is left to them.</summary>
    const int LeastJackets = 6;

    readonly List<int> taken = [.. jackets.Where(jacket => people.Any(worn => worn.Contains(jacket))).Take(jackets.Length - LeastJackets)];
    int dealt;

    public (int Sex, string Portrait, List<int> Clothes) Next()
    {
        while (taken.Contains(JacketOf(dealt)) || people.Any(worn => worn.Contains(HeadOf(dealt).Id) && worn.Contains(JacketOf(dealt)))) dealt++;
        var number = dealt++;
        var (head, sex) = HeadOf(number);
        List<int> pieces = [head, JacketOf(number), backs[number / 2 % backs.Length]];
        if (number % BotsPerSuit == BotsPerSuit - 1) pieces.Add(suits[number / BotsPerSuit % suits.Length]);
        return (sex, $"bot_{number % heads.Length + 1}", Profile.Dress(catalog, sex, pieces));
    }

    static (int Id, int Sex) HeadOf(int number) => heads[number % heads.Length];

    static int JacketOf(int number) => jackets[(number + number / heads.Length) % jackets.Length];
}
