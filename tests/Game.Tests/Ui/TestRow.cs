using Tavrin.Ui;

namespace Tavrin.Game.Tests;

/// <summary>Remembers what it shows, and tells of all that happens to it.</summary>
sealed class TestRow : ScrollItemBase<string, int>
{
    public static readonly List<string> Calls = [];

    public string? Shown { get; private set; }

    public override void Render(int canIndex, string canData)
    {
        Shown = canData;
        Calls.Add($"show {canIndex} {canData}");
    }

    public override void OnRecycle(int canIndex, string canData) => Calls.Add($"recycle {canIndex} {canData}");

    public override void OnClick(int canIndex, string canData)
    {
        Calls.Add($"click {canIndex} {canData}");
        m_DropdownShowDelegate?.Invoke(canIndex, canData, null);
    }

    public override void OnDestory(int canIndex, string canData) => Calls.Add($"end {canIndex} {canData}");
}
