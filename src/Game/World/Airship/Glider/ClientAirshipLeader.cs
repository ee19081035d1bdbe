namespace Tavrin.World;

/// <summary>Steers as one who is alone: it is the server that passes his moves on to his followers.</summary>
public sealed class ClientAirshipLeader(Func<float, float, float> OnJoystickChanged) : ClientAirshipSolo(OnJoystickChanged);
