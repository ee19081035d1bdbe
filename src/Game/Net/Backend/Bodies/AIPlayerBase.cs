namespace Tavrin.Net;

/// <summary>A bot in its team. <see cref="PlayerType"/> is 1 for one that plays, 2 for a spare one.</summary>
public sealed class AIPlayerBase
{
    public string? PlayerId;
    public int JoinTime;
    public int BeginTime;
    public int Status;
    public int PlayerType;
}
