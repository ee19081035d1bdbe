namespace Tavrin.Net;

/// <summary>A further condition of a task. The server fills none.</summary>
public sealed class JudgeInfoData
{
    public int JudgeID;
    public string? JudgeValue;
}
