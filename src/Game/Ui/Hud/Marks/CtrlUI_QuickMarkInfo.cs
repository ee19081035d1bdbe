namespace Tavrin.Ui;

public sealed class CtrlUI_QuickMarkInfo : CtrlUI_Base
{
    /// <summary>Marks what lies under the crosshair.</summary>
    /// <param name="markId">A row of QuickTag; −1 lets the thing decide.</param>
    // Shell: nothing is marked yet; "markBgBtn" is hidden.
    public void rayCastChcek(bool isDoubleClick, int markId) { }

    /// <summary>Closes the wheel that is open, so that its release chooses nothing.</summary>
    // Shell: there are no wheels yet.
    public void CancelWheel() { }
}
