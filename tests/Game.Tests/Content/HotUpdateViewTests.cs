/*
 * Builds the update view from its prefab on an empty canvas and works it directly, with no server
 * or download behind it. Calls on the view change the bar, the texts or the dialog, and the tests
 * read the result from the scene objects by path. The bar moves with the fixed time steps, so
 * RunSteps must pass time before a gradual change can be seen.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Content;

public sealed class HotUpdateViewTests
{
    readonly HotUpdateView view;

    public HotUpdateViewTests()
    {
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        view = Assets.Load<SceneObject>("BuiltIn/Start/HotUpdateView.prefab")!.Instantiate(canvas).Get<HotUpdateView>()!;
    }

    Image Bar => view.SceneObject.Find("prograss/imgPrograss")!.Get<Image>()!;

    SceneObject Dialog => view.SceneObject.Find("dialog")!;

    string Text(string path) => view.SceneObject.Find(path)!.Get<Text>()!.Value;

    void Click(string button) => Dialog.Find("boxBtns/" + button)!.Get<Button>()!.Click();

    static void RunSteps(int count) => GameWorld.Run(count * Time.FixedDelta);

    [Fact]
    public void The_bar_follows_in_small_steps_and_ends_in_large_ones()
    {
        Assert.False(Bar.SceneObject.Transform.Parent!.SceneObject.Active);
        view.ChangePrograss(0.05f, false);
        RunSteps(3);
        // Three steps should bring about 0.03. The range allows for one step more or less.
        Assert.InRange(Bar.Fill, 0.019f, 0.041f);
        RunSteps(10);
        Assert.Equal(0.05f, Bar.Fill);
        view.ChangePrograss(1.5f, false);
        RunSteps(12);
        // Values above 1 end at 1. The 0.95 still missing is covered in 12 steps, so these must be
        // far larger than the first ones.
        Assert.Equal(1, Bar.Fill);
        view.ChangePrograss(0.5f, true);
        // With true the bar jumps to its value without any step in between, and the picture moves
        // along with it.
        Assert.Equal((0.5f, 600), (Bar.Fill, view.SceneObject.Find("prograss/imgGirl")!.Rect!.AnchoredPosition.X));
    }

    [Fact]
    public void Sizes_are_written_for_people()
    {
        view.ChangePrograss(0.5f, true);
        view.UpdateCurSize();
        // With no size set, both numbers still read 1KB and not 0.
        Assert.Equal("Downloaded: (  1KB / 1KB  )    ", Text("prograss/txtPreProgress"));
        view.SetAllSize(4 << 20);
        view.UpdateCurSize();
        // 4 << 20 is 4,194,304 bytes, or 4.0MB, and the bar stands at half of it.
        Assert.Equal("Downloaded: (  2.0MB / 4.0MB  )    ", Text("prograss/txtPreProgress"));
        view.ChangePrograssSpeed("1.5KB");
        Assert.Equal("1.5KB/s", Text("prograss/txtPreProgress/txtSpeed"));
    }

    [Fact]
    public void The_dialog_goes_after_its_action()
    {
        var answers = new List<string>();
        view.ShowRetryDialog("again?", () => answers.Add("again"), () => answers.Add("quit"));
        Assert.Equal(("again?", "Try again", "Quit"), (Text("dialog/txtMsg"), Text("dialog/boxBtns/btnConfirm/labConfirm"), Text("dialog/boxBtns/btnCancle/labCancle")));
        Click("btnCancle");
        Assert.False(Dialog.Active);

        // The dialog is closed only after its action has run, so a second dialog opened from
        // within the action is closed along with the first.
        view.ShowConfirmDialog("one", () => view.ShowConfirmDialog("two", null));
        Assert.False(Dialog.Find("boxBtns/btnCancle")!.Active);
        Click("btnConfirm");
        Assert.False(Dialog.Active);

        // In an automatic run a confirm dialog carries out its action at once. A retry dialog does
        // not answer itself, or it would repeat for ever, so it stays open with its action not
        // run.
        ClientConst.isAutoRun = true;
        view.ShowConfirmDialog("test", () => answers.Add("by itself"));
        view.ShowRetryDialog("test", () => answers.Add("never"), null);
        Assert.Equal(["quit", "by itself"], answers);
        Assert.True(Dialog.Active);
    }
}
