namespace Tavrin.World;

public sealed partial class AirshipInteraction
{
    // Shell: nobody flies yet.
    public void UpdateAirshipRotation() { }

    public void ClientFly() { }

    public void OpenWing() { }
}
