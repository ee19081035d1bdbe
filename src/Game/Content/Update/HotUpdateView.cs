/*
 * Shows the progress and the questions of an update, and leaves the work itself to its caller.
 * OnCreated looks up the parts by path, so the other methods need it to have run. The caller sets
 * a target share of the download; the fixed step moves the bar towards it, and the picture moves
 * along with the fill. The dialog keeps its actions in fields until a button is pressed, which
 * runs one of them and closes the dialog.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>The screen of the update: a bar with texts, and one dialog.</summary>
public sealed class HotUpdateView : Component
{
    SceneObject dialog = null!;
    Text txtMsg = null!;
    Button btnCancle = null!;
    Text labCancle = null!;
    Text labConfirm = null!;
    SceneObject prograss = null!;
    Image imgPrograss = null!;
    Text txtPreProgress = null!;
    Text txtSpeed = null!;
    UiRect recImgGirl = null!;
    Text txtAllSize = null!;
    Text labVersion = null!;

    Action? actionConfirm;
    Action? actionCancle;
    float pgVal;
    float pgStep = 0.01f;
    float progressLen;

    /// <summary>The bytes of the whole download.</summary>
    public float allSize { get; private set; }

    public void SetAllSize(float allSize) => this.allSize = allSize;

    /// <param name="atOnce">Moves the bar now, not little by little.</param>
    public void ChangePrograss(float val, bool atOnce)
    {
        // A share above 1 counts as 1, so neither the bar nor the size text passes the total.
        pgVal = Math.Min(val, 1);
        if (atOnce) ShowFill(pgVal);
        activePrograss();
    }

    public void ChangePrograssText(string text)
    {
        txtAllSize.Value = text;
        activePrograss();
    }

    /// <param name="speed">What came in a second, as a size.</param>
    public void ChangePrograssSpeed(string speed)
    {
        txtSpeed.Value = speed + "/s";
        activePrograss();
    }

    /// <summary>
    /// Reckons with the target pgVal, not with the fill on the screen, so the text can run ahead of
    /// the bar. It needs allSize to be set first: with 2000 and a target of 0.25 the first size is
    /// that of 500 bytes.
    /// </summary>
    public void UpdateCurSize() =>
        txtPreProgress.Value = $"{Desc(12)}(  {Util.SizeToMes((long)(allSize * pgVal))} / {Util.SizeToMes((long)allSize)}  )    ";

    public void ShowVersion() => labVersion.Value = "Ver " + ClientConst.clientVersion;

    /// <summary>A message with one button. In a test run it confirms itself.</summary>
    public void ShowConfirmDialog(string msg, Action? confirmAction)
    {
        txtMsg.Value = msg;
        actionConfirm = confirmAction;
        labConfirm.Value = Desc(14);
        // The cancel action of an earlier retry dialog stays in its field; hiding the button keeps
        // it from being clicked here.
        btnCancle.SceneObject.Active = false;
        dialog.Active = true;
        // In a test run the action has run and the dialog is closed again before this method
        // returns.
        if (!ClientConst.isAutoRun) return;
        EngineLog.Info("自动测试，热更资源点击确认");
        onBtnConfirm();
    }

    /// <summary>A message with a button to try again, and one to give up where there is an action for it.</summary>
    public void ShowRetryDialog(string msg, Action? confirmAction, Action? cancleAction)
    {
        txtMsg.Value = msg;
        actionConfirm = confirmAction;
        actionCancle = cancleAction;
        labConfirm.Value = Desc(15);
        labCancle.Value = Desc(16);
        // Set on each call, because ShowConfirmDialog leaves the button hidden.
        btnCancle.SceneObject.Active = cancleAction != null;
        dialog.Active = true;
    }

    public void HideDialog() => dialog.Active = false;

    protected override void OnCreated()
    {
        dialog = Find("dialog");
        txtMsg = Find<Text>("dialog/txtMsg");
        btnCancle = Find<Button>("dialog/boxBtns/btnCancle");
        labCancle = Find<Text>("dialog/boxBtns/btnCancle/labCancle");
        labConfirm = Find<Text>("dialog/boxBtns/btnConfirm/labConfirm");
        HideDialog();
        Find<Button>("dialog/boxBtns/btnConfirm").Clicked.Add(onBtnConfirm);
        btnCancle.Clicked.Add(onBtnCancle);
        Find<Text>("dialog/title").Value = Desc(13);
        labCancle.Value = Desc(14);

        prograss = Find("prograss");
        imgPrograss = Find<Image>("prograss/imgPrograss");
        txtPreProgress = Find<Text>("prograss/txtPreProgress");
        txtSpeed = Find<Text>("prograss/txtPreProgress/txtSpeed");
        recImgGirl = Find("prograss/imgGirl").Rect!;
        txtAllSize = Find<Text>("prograss/txtAllSize");
        labVersion = Find<Text>("labVersion");
        txtSpeed.Value = txtAllSize.Value = txtPreProgress.Value = Find<Text>("prograss/txtPrograss").Value = "";
        progressLen = prograss.Rect!.Width;
        prograss.Active = false;
        imgPrograss.Fill = 0;
    }

    protected override void OnFixedStep()
    {
        // The bar stays hidden and still until the first call that sets a share, a text or a
        // speed.
        if (!prograss.Active || imgPrograss.Fill == pgVal) return;
        // The last stretch goes faster: from 0.5 the bar is full after about five steps, where
        // 0.01 would take fifty. The larger step then stays for later targets.
        if (pgVal >= 1) pgStep = 0.1f;
        ShowFill(Maths.MoveTowards(imgPrograss.Fill, pgVal, pgStep));
    }

    protected override void OnDestroyed() => actionConfirm = null;

    void onBtnConfirm() => Answer(actionConfirm);

    void onBtnCancle() => Answer(actionCancle);

    // The dialog goes after its action: one that the action opens goes with it.
    void Answer(Action? action)
    {
        // Without an action the press only closes the dialog. If the action throws, the dialog
        // stays open.
        action?.Invoke();
        HideDialog();
    }

    void ShowFill(float fill)
    {
        imgPrograss.Fill = fill;
        // The picture's X is the fill's share of the width read in OnCreated: a width of 400 and a
        // fill of 0.25 give 100.
        recImgGirl.AnchoredPosition = recImgGirl.AnchoredPosition with { X = progressLen * fill };
    }

    void activePrograss() => prograss.Active = true;

    /// <summary>
    /// A missing part throws with its path while the screen is being created, not later at its
    /// first use.
    /// </summary>
    SceneObject Find(string path) => SceneObject.Find(path) ?? throw new InvalidOperationException($"The update's screen has no '{path}'.");

    T Find<T>(string path) where T : Component => Find(path).Get<T>()!;

    static string Desc(int id) => ResUpdateManager.GetLanguageDescByID(id);
}
