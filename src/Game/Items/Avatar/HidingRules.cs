using System.Globalization;
using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Items;

/// <summary>Which kinds of parts are hidden by what is worn, such as hair by a helmet. What is hidden itself hides nothing.</summary>
public sealed class HidingRules
{
    /// <summary>What the item on each part hides.</summary>
    readonly Dictionary<AvatarPartType, AvatarPartType[]> shieldDict = [];

    public bool Hides(AvatarPartType type) => shieldDict.Values.Any(hidden => hidden.Contains(type));

    public AvatarPartType[] HiddenBy(AvatarPartType type) => shieldDict.GetValueOrDefault(type) ?? [];

    /// <summary>Begins anew for an outfit. The better item has its say first; among equals, the earlier one.</summary>
    public void Rebuild(IEnumerable<int> avatarIds)
    {
        shieldDict.Clear();
        var items = new List<Configs.AvatarItem>();
        foreach (var id in avatarIds)
        {
            if (Configs.Avatar.TryGetValue(id, out var item)) items.Add(item);
            else if (id != 0) Log.logWarning("存在avatart表中不存在的ID", id);
        }
        foreach (var item in items.OrderByDescending(static item => item.Quality))
        {
            if (item.ShieldID.Length > 0) Wear(item);
        }
    }

    /// <summary>An item takes the place of the one on its part.</summary>
    public void Wear(Configs.AvatarItem item)
    {
        var type = (AvatarPartType)item.Part;
        if (!Hides(type)) shieldDict[type] = Array.ConvertAll(item.ShieldID, static text => (AvatarPartType)int.Parse(text, CultureInfo.InvariantCulture));
    }

    public void TakeOff(AvatarPartType type) => shieldDict.Remove(type);
}
