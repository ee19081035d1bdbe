using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>The pin that points to an empty slot, with its number.</summary>
public sealed class SuiteTagCommon : SuiteTag
{
    public const string tag = nameof(SuiteTagCommon);

    public SuiteTagCommon(SuiteNodeData slot, SceneObject pattern) : base(slot.SlotsId, tag, pattern)
    {
        labMsg = tagRect.Find("labMsg")!.Get<Text>()!;
        labMsg.Value = $"{slot.SortOrder}";
    }

    public Text labMsg { get; }
}
