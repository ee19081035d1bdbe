using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Home;

/// <summary>How the player jumps at home. Speeds are metres a second; the three powers are accelerations, and negative.</summary>
public readonly record struct HomeJumpConfig(
    float jumpOneStartSpeed, float jumpTwoStartSpeed, float jumpOneUpPower, float jumpTwoUpPower, float jumpDownPower, float jumpDownMaxSpeed)
{
    const int JumpRow = 41;

    public static readonly HomeJumpConfig Default = new(7, 7, -19.8f, -19.8f, -19.8f, 20);

    public static HomeJumpConfig Read()
    {
        if (BattleConfigUtils.GetBattleConfigFloat(JumpRow) is [var first, var second, var firstUp, var secondUp, var down, var fastestFall, ..])
            return new(first, second, -firstUp, -secondUp, -down, fastestFall);
        Log.logWarning($"BattleConfig {JumpRow} needs six numbers: the jump at home keeps its defaults.");
        return Default;
    }
}
