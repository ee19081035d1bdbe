using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>What the player has set, by section.</summary>
public sealed class GameSettings
{
    static GameSettings? instance;

    static GameSettings() => Statics.OnReset(() => instance = null);

    public static GameSettings Instance => instance ??= new GameSettings();

    public BattleSetting BattleSetting { get; } = new();
}
