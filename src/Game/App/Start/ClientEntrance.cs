using System.Collections;
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Shows the logos and loads the main scene beneath them. They stay until the lobby opens.</summary>
public sealed class ClientEntrance : Component
{
    const float FadeSeconds = 0.8f;

    static ClientEntrance() => Statics.OnReset(() => Instance = null);

    /// <summary>Null once the logos have gone.</summary>
    public static ClientEntrance? Instance { get; private set; }

    public Image? imgLogo1 { get; private set; }
    public Image? imgLogo2 { get; private set; }
    public UiRect? recLog1 { get; private set; }
    public UiRect? recLog2 { get; private set; }
    public UiRect? recLog { get; private set; }
    public float curRate { get; private set; }
    public float originRate { get; private set; }

    /// <summary>Fades the logos out and closes the entry scene.</summary>
    public void OnGameBegin() => StartRoutine(Close());

    public void doShowAnim() => Fade(1);

    public void doHideAnim() => Fade(0);

    /// <summary>Makes the logos smaller on screens that are narrower than the one they are laid out for.</summary>
    public void adpatScreen()
    {
        curRate = (float)Screen.Width / Screen.Height;
        originRate = 2.1666667f;
        if (curRate >= originRate) return;
        var part = Screen.Width / ClientConst.width;
        foreach (var logo in (UiRect?[])[recLog1, recLog2])
            if (logo != null) logo.LocalScale = new Vector3(logo.LocalScale.X * part, logo.LocalScale.Y * part, 0);
        if (recLog != null) recLog.AnchoredPosition = recLog.AnchoredPosition with { X = recLog.AnchoredPosition.X * part };
    }

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        Instance = this;
        imgLogo1 = Scenes.FindObject("CanvasEntrance/recLog/imgLogo1")?.Get<Image>();
        imgLogo2 = Scenes.FindObject("CanvasEntrance/recLog/imgLogo2")?.Get<Image>();
        recLog = Scenes.FindObject("CanvasEntrance/recLog")?.Rect;
        recLog1 = imgLogo1?.SceneObject.Rect;
        recLog2 = imgLogo2?.SceneObject.Rect;
        adpatScreen();
    }

    protected override void OnStart() => StartRoutine(Show());

    IEnumerator Show()
    {
        yield return Wait.Seconds(0.25f);
        EngineLog.Info("Client Entrance doShowAnim");
        doShowAnim();
        yield return Wait.Seconds(0.5f);
        EngineLog.Info("Client Entrance LoadSceneSync");
        // What the game makes from now on must outlive the entry scene.
        if (Scenes.Load("ClientMain", onTop: true) is { } main) Scenes.Active = main;
    }

    IEnumerator Close()
    {
        yield return Wait.Seconds(0.1f);
        doHideAnim();
        yield return Wait.Seconds(1);
        Instance = null;
        SceneObject.DestroyNow();
        Scenes.Unload(nameof(ClientEntrance));
    }

    void Fade(float alpha)
    {
        foreach (var logo in (Image?[])[imgLogo1, imgLogo2])
            if (logo != null) Tweens.To(() => logo.Color.A, a => logo.Color = logo.Color.WithAlpha(a), alpha, FadeSeconds, logo);
    }
}
