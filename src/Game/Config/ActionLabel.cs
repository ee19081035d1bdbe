namespace Tavrin.Config;

/// <summary>What the HUD calls an action that takes time: a row of <c>DescTxt</c>, and the item that it is done with.</summary>
public readonly record struct ActionLabel(int Text, int Item = 0)
{
    /// <summary>In the current language.</summary>
    public override string ToString() => LanguageUtil.GetDescTextByKey(Text) + (Item == 0 ? "" : ItemConfigUtils.GetItemConfigDisplayName(Item));
}
