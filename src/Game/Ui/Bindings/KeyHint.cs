using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Writes the key of a binding into the text beside it.</summary>
public sealed class KeyHint : Component
{
    const int LeftButtonText = 6800, RightButtonText = 6801, MiddleButtonText = 6802, SpaceText = 6803;

    /// <summary>Several stand side by side, as the walking keys do.</summary>
    public EBinding[] Keys = [];

    public static string NameOf(EKey key) => key switch
    {
        EKey.MouseLeft => LanguageUtil.GetDescTextByKey(LeftButtonText),
        EKey.MouseRight => LanguageUtil.GetDescTextByKey(RightButtonText),
        EKey.MouseMiddle => LanguageUtil.GetDescTextByKey(MiddleButtonText),
        EKey.Space => LanguageUtil.GetDescTextByKey(SpaceText),
        EKey.LeftShift => "Shift",
        EKey.LeftAlt => "Alt",
        EKey.LeftControl => "Ctrl",
        EKey.Escape => "Esc",
        < EKey.Escape => $"{Input.LetterOf(key)}",
        _ => $"{key}",
    };

    protected override void OnEnabled()
    {
        Write();
        EventCenter.register(Events.LANGUAGE_CHANGE, Write);
    }

    protected override void OnDisabled() => EventCenter.unRegister(Events.LANGUAGE_CHANGE, Write);

    void Write() => Get<Text>()!.Value = string.Join(" ", Keys.Select(static name => NameOf(KeyOf(name))));

    /// <summary>In Against the scoreboard has the bag's first key.</summary>
    static EKey KeyOf(EBinding name) =>
        BindingTable.Of(name).Keys[name == EBinding.Bag && MatchRules.IsTeamBattle ? 1 : 0];
}
