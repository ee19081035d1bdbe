using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The paths of the pictures that tell team members and their states apart.</summary>
static class TeamPictures
{
    public static string Named(string name) => HudPictures.Path("battleteam", name);

    /// <param name="index">The member's number, from 1.</param>
    public static string getLabelSprite(int index, EMarkSprite kind)
    {
        var colour = index switch { 1 => "huang", 2 => "cheng", 3 => "lan", 4 => "lv", _ => "" };
        var factor = kind switch { EMarkSprite.Tri => 10, EMarkSprite.Rec => 100, EMarkSprite.Mark => 1000, _ => 1 };
        return Named($"{colour}{index * factor}");
    }

    /// <summary>The first member's pictures are white, so that his mates tell him from themselves. On his own map he is amber, as his ring and his name are.</summary>
    public static Color TintOnMap(int index, bool isMyself) => isMyself && index == 1 ? UiLook.Accent : Color.White;
}
