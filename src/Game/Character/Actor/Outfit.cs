using Tavrin.Config;

namespace Tavrin.Character;

/// <summary>Chooses one row of <c>Avatar</c> for each part of a body.</summary>
public sealed class Outfit
{
    readonly OrderedDictionary<AvatarPartType, Configs.AvatarItem> parts = [];

    /// <summary>Fills a part, whatever it holds. An id without a row changes nothing.</summary>
    public void Put(AvatarPartType part, int id)
    {
        if (Configs.Avatar.TryGetValue(id, out var row)) parts[part] = row;
    }

    public void TakeOff(AvatarPartType part) => parts.Remove(part);

    /// <summary>The better piece wins its part; of two as good, the first.</summary>
    public void Offer(int id)
    {
        if (!Configs.Avatar.TryGetValue(id, out var row)) return;
        var part = (AvatarPartType)row.Part;
        if (!parts.TryGetValue(part, out var held) || held.Quality < row.Quality) parts[part] = row;
    }

    /// <summary>Fills what is still empty with the defaults of a sex, and gives all ids.</summary>
    public int[] Complete(int sex)
    {
        for (var part = AvatarPartType.baseBody; part < AvatarPartType.count; part++)
            if (!parts.ContainsKey(part)) Put(part, ConfigsHelper.Instance.GetDefaultPartAvatarID(part, sex));
        return [.. parts.Values.Select(row => row.ID)];
    }
}
