using Tavrin.Services.Lobby;

namespace Tavrin.Services.Backend;

/// <summary>
/// Deals out clothes, so that fifty on one deck differ in outline and colour: no head comes twice with the same jacket.
/// Brown hair with the orange jacket is left to people, who wear it at the start.
/// </summary>
/// <param name="people">The clothes of those who play in the same battle.</param>
sealed class BotOutfits(Catalog catalog, IEnumerable<List<int>> people)
{
    const int Male = 1, Female = 2;

    /// <summary>Rows of the table Roles, whose portraits look most like the heads.</summary>
    const int Amu = 1, Xiaoman = 2, OldZhou = 3, Qing = 4;

    const int BotsPerSuit = 12;

    static readonly (int Id, int Sex, int Portrait)[] heads =
    [
        (50002001, Male, Amu), (50000101, Female, Xiaoman), (50001001, Male, Amu), (50002005, Male, OldZhou), (50002006, Female, Qing),
        (50002002, Male, Amu), (50002003, Female, Xiaoman), (50002004, Female, Xiaoman), (50001008, Male, OldZhou), (50002007, Male, Qing),
    ];

    static readonly int[] jackets = [50002008, 50001003, 50002009, 50002011, 50000134, 50002012, 50002010, 50002013, 50000034];
    static readonly int[] backs = [50000018, 50001006, 50002014, 50002015];
    static readonly int[] suits = [50100001, 50100002];

    int dealt;

    public (int Sex, int Portrait, List<int> Clothes) Next()
    {
        while (people.Any(worn => worn.Contains(HeadOf(dealt).Id) && worn.Contains(JacketOf(dealt)))) dealt++;
        var number = dealt++;
        var (head, sex, portrait) = HeadOf(number);
        List<int> pieces = [head, JacketOf(number), backs[number / 2 % backs.Length]];
        if (number % BotsPerSuit == BotsPerSuit - 1) pieces.Add(suits[number / BotsPerSuit % suits.Length]);
        return (sex, portrait, Profile.Dress(catalog, sex, pieces));
    }

    static (int Id, int Sex, int Portrait) HeadOf(int number) => heads[number % heads.Length];

    static int JacketOf(int number) => jackets[(number + number / heads.Length) % jackets.Length];
}
