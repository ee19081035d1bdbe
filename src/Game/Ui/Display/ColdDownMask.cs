using System.Collections;
using System.Globalization;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Covers a button that has to rest, and counts down the seconds.</summary>
public sealed class ColdDownMask : Component
{
    public Button? target;

    Image? cdImg;
    Text? cdTxt;
    Routine? countdown;

    /// <summary>A hidden mask cannot count, and lets the button be.</summary>
    public void StartCD(float time)
    {
        Clear();
        if (!SceneObject.ActiveInScene) return;
        if (target.IsAlive()) target.Interactable = false;
        countdown = StartRoutine(Count(time));
    }

    /// <summary>Ends the countdown; the button can be pressed again.</summary>
    public void Clear()
    {
        if (countdown is { IsDone: false } && target.IsAlive()) target.Interactable = true;
        StopRoutine(countdown);
        countdown = null;
        Show(0, "");
    }

    protected override void OnCreated()
    {
        cdImg = Get<Image>();
        cdTxt = SceneObject.GetInChildren<Text>(hidden: true);
        Clear();
    }

    // A hidden routine never comes to its end.
    protected override void OnDisabled() => Clear();

    IEnumerator Count(float time)
    {
        for (var passed = 0f; passed <= time;)
        {
            passed += Time.Delta;
            yield return null;
            Show(passed / time, (time - passed).ToString("F2", CultureInfo.InvariantCulture) + "s");
        }
        if (target.IsAlive()) target.Interactable = true;
        Show(0, "");
    }

    void Show(float fill, string text)
    {
        if (cdImg.IsAlive()) cdImg.Fill = fill;
        if (cdTxt.IsAlive()) cdTxt.Value = text;
    }
}
