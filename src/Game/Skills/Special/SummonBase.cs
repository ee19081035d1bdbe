using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Skills;

/// <summary>A companion that belongs to somebody.</summary>
public class SummonBase : Component
{
    public float Hp;

    public Transform? Master
    {
        get;
        set
        {
            field = value;
            SetMaster();
        }
    }

    /// <summary>Milliseconds from now until it is destroyed; 0 or less is ignored.</summary>
    public int AliveTime
    {
        get;
        set
        {
            if (value <= 0) return;
            field = value;
            TimerManager.instance.Once(value, AutoDestroy);
        }
    }

    protected virtual void SetMaster() { }

    void AutoDestroy()
    {
        if (this.IsAlive()) SceneObject.Destroy();
    }
}
