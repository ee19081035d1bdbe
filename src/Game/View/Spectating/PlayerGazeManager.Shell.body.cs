namespace Tavrin.View;

public sealed partial class PlayerGazeManager
{
    // Shell: no kill-cam takes it over.
    /// <summary>The local player's camera.</summary>
    public static CameraController? m_CamControl { get; set; }
}
