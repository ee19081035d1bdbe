using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>What a buff shows on its holder: a cell of a name, the seconds (0 for no end), and 0 if it stays behind.</summary>
public sealed record BuffVisual(string Path, int Milliseconds, bool Follows)
{
    public static BuffVisual? Read(string[] cell) => cell is [var name, var seconds, ..]
        ? new(ConfigHelper.fillBufferEffectPath(name), (int)(BuffValues.Number(seconds) * 1000), cell.Length < 3 || BuffValues.Whole(cell[2]) != 0)
        : null;

    public void Play(CharacterNetCore? holder, int buff)
    {
        if (Follows) holder?.EffectComp.CharacterPlayEffectWithTime(Path, Milliseconds, buff);
        else holder?.EffectComp.PlayEffectPositionWithTime(Path, Milliseconds);
    }

    /// <summary>One with a time ends by itself.</summary>
    public void TakeBack(CharacterNetCore? holder, int buff)
    {
        if (Follows && Milliseconds <= 0) holder?.EffectComp.CharacterRemoveEffect(Path, buff);
    }
}
