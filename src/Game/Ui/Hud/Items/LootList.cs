using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A list of things within reach below its button, as keys work it.</summary>
public abstract class LootList(LootCursor cursor) : CtrlUI_Base
{
    public LootCursor Cursor { get; } = cursor;

    /// <summary>The rows that it offers now; 0 while it is hidden or folded, or the key is for something else.</summary>
    public int OfferedRows => !IsKeyTaken && KeyPointer.CanPress(Button) && Rows.Active ? Cursor.Count : 0;

    /// <summary>The key that takes loot draws a sword or helps a mate up now, or the like. So no row shows it.</summary>
    public bool IsKeyTaken
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!value) Cursor.NoteSlip();
            ShowCursor();
        }
    }

    /// <summary>−1 if no row has the key.</summary>
    public int ShownCursor => IsKeyTaken ? -1 : Cursor.Index;

    protected abstract SceneObject Button { get; }

    protected abstract SceneObject Rows { get; }

    public override void onStart()
    {
        base.onStart();
        Hide();
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Listen(Events.LANGUAGE_CHANGE, Show);
    }

    public override void hideViewCompOnPlayerDied() => Hide();

    public override void onLocalPlayerStateChange(EStateType type, ESubStateType subType)
    {
        if (type == EStateType.FallDown) Hide();
        else if (!Button.Active) Show();
    }

    public void MoveCursor(int step)
    {
        Cursor.Move(step);
        ShowCursor();
    }

    /// <summary>The key takes what it stands on, or he reads why it stands on nothing.</summary>
    public void PickAtCursor()
    {
        if (Cursor.Take() is { } entry) Pick(entry);
        else if (Cursor.RefusalText is > 0 and var text) player?.ShowRefusal(text);
    }

    protected abstract void Pick(BagInfo entry);

    /// <summary>If there is anything, and nothing speaks against it.</summary>
    protected abstract void Show();

    protected abstract void Hide();

    protected abstract void ShowCursor();
}
