namespace Tavrin.ContentBuilder.Tables;

/// <summary>What is wrong with a config table, and where. Lines count from 1.</summary>
public sealed record TableError(string File, int Line, string Message)
{
    public override string ToString() => $"{File}:{Line}: {Message}";
}
