namespace Tavrin.Ui;

/// <summary>How a weapon slot writes its rounds.</summary>
public static class AmmoTexts
{
    /// <summary>A red that can be read on the dark slots.</summary>
    const string Empty = "#FF8A7A";

    public static string Loaded(int rounds) => rounds < 1 ? $"<color={Empty}>0</color>" : $"<color=#FFFFFF>{rounds}</color>";

    /// <param name="rounds">Negative for no limit.</param>
    public static string Reserve(int rounds) => rounds switch
    {
        < 0 => "<color=#FFFF00>/<size=28>∞</size></color>",
        0 => $"<color={Empty}>/0</color>",
        _ => $"<color=#FFFFFF>/{rounds}</color>",
    };
}
