namespace Tavrin.World;

/// <summary>How the local player flies: alone, at the head of a formation, or in one.</summary>
public interface IClientAirshipPoxy
{
    void StartControl(ClientAirshipControl control);

    /// <summary>Shows a leader's stick on a follower's glider.</summary>
    void OnFollowJoystickMove(float x, float y);

    /// <summary>He has landed, or flies in another way from now on.</summary>
    void OnStopFollow();
}
