using Tavrin.App;

namespace Tavrin.Skills;

/// <summary>What the stage that one side is in forbids the caster.</summary>
public sealed class SkillOperationLimits
{
    readonly bool[] isForbidden = new bool[(int)SkillOperationLimitConditionType.NUM];

    public bool this[SkillOperationLimitConditionType type]
    {
        get => (uint)type < isForbidden.Length && isForbidden[(int)type];
        set => isForbidden[(int)type] = value;
    }

    /// <summary>Takes a column <c>MoveBooStage</c>. One that is too short changes nothing.</summary>
    public void Set(IReadOnlyList<int> column)
    {
        if (column.Count < isForbidden.Length)
        {
            Log.logWarning("主动技能系统：技能不可进行的操作限制数量，可能配置错误");
            return;
        }
        for (var i = 0; i < isForbidden.Length; i++) isForbidden[i] = column[i] == 1;
    }

    public void Reset() => Array.Clear(isForbidden);
}
