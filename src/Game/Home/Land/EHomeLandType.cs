namespace Tavrin.Home;

public enum EHomeLandType
{
    VisitMode = 1,
    /// <summary>Slots show their tags, and the scripts are told which one is near.</summary>
    BuildMode = 2,
}
