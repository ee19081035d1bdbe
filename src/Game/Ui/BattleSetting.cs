using Tavrin.Config;

namespace Tavrin.Ui;

/// <summary>The settings of a battle.</summary>
public sealed class BattleSetting
{
    /// <summary>How strongly an exploding oil drum pushes.</summary>
    public int OilDrumForce => BattleConfigUtils.GetConfigInt(66) is [_, _, _, var force, ..] ? force : 0;
}
