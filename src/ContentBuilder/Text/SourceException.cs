namespace Tavrin.ContentBuilder.Text;

/// <summary>What is wrong with a source, and where. Lines count from 1; 0 stands for the whole file.</summary>
public sealed class SourceException(string file, int line, string message) : Exception(message)
{
    public string File { get; } = file;
    public int Line { get; } = line;

    /// <summary>The form in which builds recognise an error.</summary>
    public override string ToString() => $"{File}({Math.Max(1, Line)}): error CONTENT: {Message}";
}
