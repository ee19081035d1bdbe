using Tavrin.Config;

namespace Tavrin.Character;

/// <summary>How characters jump and fall. Speeds are metres a second; gravities pull down, so they are negative.</summary>
public readonly record struct JumpConfig(float FirstSpeed, float SecondSpeed, float FirstGravity, float SecondGravity, float FallGravity, float FastestFall)
{
    const int Row = 41;
    const float UsualSpeed = 7;
    public const float UsualGravity = 19.8f;
    public const float UsualFastestFall = 20;

    public static JumpConfig Read()
    {
        var values = BattleConfigUtils.GetBattleConfigFloat(Row);
        return new(At(0, UsualSpeed), At(1, UsualSpeed), -At(2, UsualGravity), -At(3, UsualGravity), -At(4, UsualGravity), At(5, UsualFastestFall));

        float At(int index, float otherwise) => index < values.Count ? values[index] : otherwise;
    }
}
