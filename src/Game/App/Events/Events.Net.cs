namespace Tavrin.App;

public static partial class Events
{
    /// <summary>A ping was answered. Two floats: its one-way delay and the average of the last ones, in milliseconds.</summary>
    public const string BATTLE_DELAY_INFO = nameof(BATTLE_DELAY_INFO);
}
