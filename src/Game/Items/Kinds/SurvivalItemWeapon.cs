namespace Tavrin.Items;

/// <summary>A weapon of Survival and Training. It is dropped empty: its rounds stay with the player.</summary>
public sealed class SurvivalItemWeapon : ItemWeapon
{
    public override void SetItemData(CharItemBase data)
    {
        base.SetItemData(data);
        SyncCurAmmo = 0;
    }
}
