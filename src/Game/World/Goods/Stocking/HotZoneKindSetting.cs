namespace Tavrin.World;

/// <summary>A group whose loot gets better in the hot zone.</summary>
public abstract class HotZoneKindSetting : BuildingKindSetting
{
    /// <summary>As the map has it. A battle's hot zone may raise it, but is never written here: the next battle loads the same object.</summary>
    public BattleArea BattleArea;
}
