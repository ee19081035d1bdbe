/*
 * Floats the team's chat lines in a fixed set of text rows that move between two parents. onCreate
 * fills the pool with the rows under RecycleBox, ShowLine takes one for each message, and onUpdate
 * counts the lines down until HideOldest gives the row back. A row is thus either in the pool or
 * held by a line in the queue.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

/// <summary>The battle's chat. The team's newest lines float over the HUD.</summary>
// Shell: lacks the panel "TalkSubView" with its tabs and its text field, and the cooldown; "chatBgBtn" only opens the wheel.
public sealed class CtrlUI_BattleTalkSubView : CtrlUI_Base
{
    /// <summary>The lines on the screen, the oldest first.</summary>
    readonly Queue<BattleTalkShowClass> TalkShowClassList = [];
    readonly Queue<Text> TalkShowTxtPool = [];
    SceneObject showBox = null!, recycleBox = null!;

    static BattleTalkModel Model => BattleTalkModel.Instance;

    public override void onCreate()
    {
        base.onCreate();
        showBox = Find("TalkShowView/ShowBox");
        recycleBox = Find("TalkShowView/RecycleBox");
        foreach (var line in recycleBox.Transform.Children) TalkShowTxtPool.Enqueue(line.SceneObject.Node<Text>("Text"));
        Model.Init();
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Model.AddEventListener();
        Listen(Events.TEAM_MSG_SHOW_EVENT, ShowLine);
    }

    public override void onUpdate()
    {
        // All lines count down, but only the front one is tested, so a line whose time is up still
        // waits for those before it.
        foreach (var line in TalkShowClassList) line.m_DelayTime -= Time.Delta;
        while (TalkShowClassList.TryPeek(out var oldest) && oldest.m_DelayTime <= 0) HideOldest();
    }

    public override void onRemoveListener()
    {
        base.onRemoveListener();
        Model.RemoveEventListener();
    }

    public override void onDestory() => Model.Clear();

    void ShowLine(BattleTalkShowClass line)
    {
        // When no row is free, the oldest line gives up its row before its time.
        if (TalkShowTxtPool.Count == 0) HideOldest();
        line.m_IsShowBoo = true;
        line.m_Text = TalkShowTxtPool.Dequeue();
        line.m_Text.Value = line.m_Content;
        // The text is a child of its row, so it is the parent that moves.
        line.m_Text.SceneObject.Parent!.SetParent(showBox, keepLocal: true);
        TalkShowClassList.Enqueue(line);
    }

    void HideOldest()
    {
        var line = TalkShowClassList.Dequeue();
        line.m_Text!.SceneObject.Parent!.SetParent(recycleBox, keepLocal: true);
        // The text is taken from the line before the line itself goes back to the model's pool.
        TalkShowTxtPool.Enqueue(line.m_Text);
        Model.RecycleTalkShowClassToPool(line);
    }
}
