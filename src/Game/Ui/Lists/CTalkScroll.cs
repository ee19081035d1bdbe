using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A list of messages: each is a cell high, and higher by every further line of its text.</summary>
public sealed class CTalkScroll<D, P, T>(Component host, ScrollView scrollView, P canItemParam) : CScrollView<D, P, T>(host, scrollView, canItemParam)
    where D : class where T : ScrollItemBase<D, P>, new()
{
    float m_LineHeight;
    /// <summary>Record by record. What it lacks has no further lines.</summary>
    List<int> m_LineCountList = [];

    /// <summary>Sets how many further lines each record has. The list is shared, so it can grow with that of the records.</summary>
    public void SetLineInfo(float canLineHeight, List<int> canLineCountList)
    {
        m_LineHeight = canLineHeight;
        m_LineCountList = canLineCountList;
        RefreshSize();
    }

    protected override float StartOf(int line) => base.StartOf(line) + ExtraHeight(0, line);

    protected override (int First, int Last) FindLines(float from, float to)
    {
        var first = -1;
        var start = base.StartOf(0);
        for (var line = 0; ; line++)
        {
            var next = start + Pitch + ExtraHeight(line, line + 1);
            if (first < 0 && next > from) first = line;
            if (next >= to || line == LineCount - 1) return (first < 0 ? line : first, line);
            start = next;
        }
    }

    /// <summary>Nobody follows the rows of messages.</summary>
    protected override void OnMoved() { }

    /// <summary>What the further lines add to some rows.</summary>
    float ExtraHeight(int fromLine, int toLine)
    {
        var lines = 0;
        var end = Math.Min(toLine * LineSize, m_LineCountList.Count);
        for (var i = fromLine * LineSize; i < end; i++) lines += m_LineCountList[i];
        return lines * m_LineHeight;
    }
}
