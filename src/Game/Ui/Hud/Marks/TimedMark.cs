using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A quick mark's object, on the HUD or on the map. It is shown until its time is up, and then kept for the next mark.</summary>
public class TimedMark(SceneObject go)
{
    const float GoneSeconds = 0.1f;

    public SceneObject go { get; } = go;
    public UiRect rec { get; } = go.Rect!;
    public Image imgBg { get; } = go.Node<Image>("Panel/imgBg");
    public Image imgTag { get; } = go.Node<Image>("Panel/imgBg/imgMark");
    public float leftTime { get; set; }

    public static string Picture(string name) => HudPictures.Path("battleshow", name);

    /// <summary>Lets a frame pass; false once it has gone.</summary>
    public bool Age()
    {
        go.Active = leftTime > GoneSeconds;
        if (go.Active) leftTime -= Time.Delta;
        return go.Active;
    }
}
