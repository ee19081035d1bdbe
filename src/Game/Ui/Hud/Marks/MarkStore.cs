using Tavrin.Config;

namespace Tavrin.Ui;

/// <summary>The quick marks of all players. Each has only so many of a kind; one more takes the place of his oldest.</summary>
public sealed class MarkStore<T> where T : TimedMark
{
    readonly Dictionary<(uint Player, int Kind), List<T>> dicDicMarkInfo = [];

    public List<T> All { get; } = [];

    public void Clear() => All.ForEach(static mark => mark.leftTime = 0);

    /// <summary>A mark with its whole time before it.</summary>
    public T Take(uint player, Configs.QuickTagItem kind, Func<T> create)
    {
        if (!dicDicMarkInfo.TryGetValue((player, kind.Id), out var marks)) dicDicMarkInfo[(player, kind.Id)] = marks = [];
        T mark;
        if (marks.Count < Math.Max(kind.Limit, 1))
        {
            mark = create();
            marks.Add(mark);
            All.Add(mark);
        }
        else mark = marks.Aggregate(static (oldest, next) => next.leftTime <= oldest.leftTime ? next : oldest);
        mark.leftTime = kind.Time;
        return mark;
    }
}
