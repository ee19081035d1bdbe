namespace Tavrin.App;

public static partial class Events
{
    /// <summary>Another quality level is in force. No arguments.</summary>
    public const string CLIENT_QUALITY_CHANGE = nameof(CLIENT_QUALITY_CHANGE);
    /// <summary>string effect, SceneObject hit.</summary>
    public const string MSG_PARTICLE_COLLISION = nameof(MSG_PARTICLE_COLLISION);
    /// <summary>string effect.</summary>
    public const string MSG_PARTICLE_TRIGGER = nameof(MSG_PARTICLE_TRIGGER);
}
