using System.Numerics;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

// The team's newest lines, which float over the HUD for some seconds.
public sealed partial class CtrlUI_BattleTalkSubView
{
    /// <summary>A longer message is cut off here, and can be read in the panel.</summary>
    const int MostExtraStripLines = 1;
    const float GapOverPanel = 8;

    /// <summary>The lines on the screen, the oldest first.</summary>
    readonly Queue<BattleTalkShowClass> TalkShowClassList = [];
    readonly Queue<Text> TalkShowTxtPool = [];
    SceneObject showBox = null!, recycleBox = null!;
    Vector2 stripTextSize;

    void CreateStrip()
    {
        showBox = Find("TalkShowView/ShowBox");
        recycleBox = Find("TalkShowView/RecycleBox");
        foreach (var line in recycleBox.Transform.Children) TalkShowTxtPool.Enqueue(line.SceneObject.Node<Text>("Text"));
        stripTextSize = TalkShowTxtPool.Peek().Rect.Size;
    }

    /// <summary>The open panel takes its place, so it stands on top of that.</summary>
    void PlaceStrip()
    {
        var panel = m_SubViewTrs.Rect!;
        var rise = panel.AnchoredPosition.Y + panel.Area.Max.Y + GapOverPanel - showBox.Parent!.Rect!.AnchoredPosition.Y;
        showBox.Rect!.AnchoredPosition = new(0, IsOpen ? rise : 0);
    }

    void UpdateStrip()
    {
        foreach (var line in TalkShowClassList) line.m_DelayTime -= Time.Delta;
        while (TalkShowClassList.TryPeek(out var oldest) && oldest.m_DelayTime <= 0) HideOldest();
    }

    void _ShowTalkInfoMsg(BattleTalkShowClass line)
    {
        if (TalkShowTxtPool.Count == 0) HideOldest();
        var text = TalkShowTxtPool.Dequeue();
        text.Value = line.m_Content;
        text.Rect.Size = stripTextSize;
        var extraHeight = Math.Min(ControlMsgScroItem.CountExtraLines(text), MostExtraStripLines) * Model.GetLineHeight();
        var glass = text.SceneObject.Parent!;
        glass.Rect!.Size = text.Rect.Size = stripTextSize + new Vector2(0, extraHeight);
        glass.SetParent(showBox, keepLocal: true);

        line.m_IsShowBoo = true;
        line.m_Text = text;
        TalkShowClassList.Enqueue(line);
    }

    void HideOldest()
    {
        var line = TalkShowClassList.Dequeue();
        line.m_Text!.SceneObject.Parent!.SetParent(recycleBox, keepLocal: true);
        TalkShowTxtPool.Enqueue(line.m_Text);
        Model.RecycleTalkShowClassToPool(line);
    }
}
