namespace Tavrin.World;

public partial class ParachutingAerocraft
{
    /// <summary>What the glider's thrusters do.</summary>
    public enum FireState
    {
        Normal = 0,
        SpeedUp = 1,
        SpeedDown = 2,
        Falling = 3,
        Over = 4,
    }
}
