/*
 * Moves a progress bar that measures no real work: a frame timer creeps a target towards 0.99, and
 * the fill follows that target on each frame. Only ON_GAME_LOAD_OVER raises the target to 1, so
 * the bar cannot fill earlier. Once full, the object destroys itself. An error stops the timer and
 * opens a box instead, so the screen stays.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>The bar of the start screen. It creeps on by itself, fills when the scripts have loaded, and goes.</summary>
public sealed class ResCheckView : Component
{
    public const string Greeting = "Init Game...";

    public Image? imgGirl;
    public Text? labDesc;
    public SceneObject? prograss;
    public Image? imgPrograss;
    public Text? labVersion;
    public SceneObject? boxError;
    public Text? labError;

    UiRect recImgGirl = null!;
    float pgVal;
    float pgStep = 0.01f;
    float progressLen;
    bool needUpdatePg = true;

    protected override void OnStart()
    {
        labDesc!.Value = Greeting;
        labVersion!.Value = BuildMark.Version;
        imgPrograss!.Fill = 0;
        recImgGirl = imgGirl!.SceneObject.Rect!;
        progressLen = prograss!.Rect!.Width;
        EventCenter.register(Events.ON_GAME_LOAD_OVER, onGameLoadOver);
        EventCenter.register(Events.ON_GAME_INIT_ERROR, onGameLoadError);
        beginVirtualPrograss();
    }

    protected override void OnFrame() => updatePrograss();

    protected override void OnDestroyed()
    {
        EventCenter.unRegister(Events.ON_GAME_LOAD_OVER, onGameLoadOver);
        EventCenter.unRegister(Events.ON_GAME_INIT_ERROR, onGameLoadError);
        endVirtualPrograss();
    }

    void beginVirtualPrograss() => TimerManager.instance.FrameLoop(1, virtualPrograss, true);

    /// <summary>
    /// From 0 to 0.99 in steps of 0.0005 takes 1980 calls, about 33 seconds at 60 calls a second.
    /// </summary>
    void virtualPrograss() => pgVal = Maths.MoveTowards(pgVal, 0.99f, 0.0005f);

    void endVirtualPrograss() => TimerManager.instance.ClearTimer(virtualPrograss);

    void updatePrograss()
    {
        if (!needUpdatePg) return;
        // The fill moves by at most pgStep a frame: with 0.05 after the load, a bar at 0.5 needs
        // about ten more frames.
        imgPrograss!.Fill = Maths.MoveTowards(imgPrograss.Fill, pgVal, pgStep);
        recImgGirl.AnchoredPosition = recImgGirl.AnchoredPosition with { X = imgPrograss.Fill * progressLen };
        if (imgPrograss.Fill < 1) return;
        needUpdatePg = false;
        destorySelf();
    }

    void onGameLoadOver()
    {
        pgVal = 1;
        pgStep = 0.05f;
        endVirtualPrograss();
    }

    void onGameLoadError(string desc)
    {
        boxError!.Active = true;
        // TakeBack acts as well as answers: true means that the update's list has been moved away,
        // so the player is told to start again.
        labError!.Value = UpdatedPacks.TakeBack() ? StartErrors.BrokenUpdate : desc;
        endVirtualPrograss();
    }

    void destorySelf() => SceneObject.Destroy();
}
