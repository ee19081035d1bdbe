namespace Tavrin.Engine;

public enum ECondition { If, IfNot, Greater, Less, Equals, NotEqual }

public sealed record AnimatorCondition(string Parameter, ECondition Test, float Value = 0)
{
    internal int Hash { get; } = Animator.Hash(Parameter);

    internal bool Holds(float value) => Test switch
    {
        ECondition.If => value != 0,
        ECondition.IfNot => value == 0,
        ECondition.Greater => value > Value,
        ECondition.Less => value < Value,
        ECondition.Equals => value == Value,
        _ => value != Value,
    };
}

/// <summary>Leads to another state when all its conditions hold.</summary>
public sealed class AnimatorTransition
{
    /// <summary>Name of the state that it leads to.</summary>
    public string To
    {
        get;
        set
        {
            field = value;
            ToHash = Animator.Hash(value);
        }
    } = "";

    internal int ToHash { get; private set; }
    /// <summary>Seconds of blending.</summary>
    public float Duration { get; set; } = 0.15f;
    /// <summary>Waits until the state has played this far, 1 for its end; null for at once.</summary>
    public float? ExitTime { get; set; }
    public List<AnimatorCondition> Conditions { get; set; } = [];
}
