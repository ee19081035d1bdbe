using System.Globalization;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Config;

/// <summary>A text that follows the language: with a key it shows that row of the screen texts, without one it is an ordinary text.</summary>
public sealed class LocalizationText : Text
{
    // Stands before the key, because copies take the values in this order and a new text drops the key.
    /// <summary>A number in place of a text changes the key, where there is one. Any other text drops it.</summary>
    [Saved]
    public override string Value
    {
        get
        {
            if (KeyInt != 0) base.Value = Words;
            return base.Value;
        }
        set
        {
            value ??= "";
            if (value == base.Value) return;
            var hadKey = KeyInt != 0 && base.Value != "0";
            var isKey = int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var key) && key != 0;
            KeyInt = hadKey && isKey ? key : 0;
            base.Value = KeyInt != 0 ? Words : value;
        }
    }

    /// <summary>The row of the screen texts, 0 for none.</summary>
    public int KeyInt;

    /// <summary>What it counts, where it stands beside a number: "kill" or "kills".</summary>
    public int Count
    {
        get;
        set
        {
            field = value;
            Localize();
        }
    }

    string Words => LanguageUtil.WordsFor(Count, LanguageUtil.GetDescTextByKey(KeyInt));

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Localize();
        EventCenter.register(Events.LANGUAGE_CHANGE, Localize);
    }

    protected override void OnDisabled()
    {
        EventCenter.unRegister(Events.LANGUAGE_CHANGE, Localize);
        base.OnDisabled();
    }

    void Localize()
    {
        if (KeyInt != 0) Value = KeyInt.ToString(CultureInfo.InvariantCulture);
    }
}
