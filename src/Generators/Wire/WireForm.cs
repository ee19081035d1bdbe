namespace Tavrin.Generators.Wire;

/// <summary>How a type travels.</summary>
/// <param name="Writer">The method that writes a value.</param>
/// <param name="Reader">The method that reads one.</param>
/// <param name="LeastSize">The bytes that a value takes at least.</param>
sealed record WireForm(string Writer, string Reader, int LeastSize)
{
    /// <summary>A method of the network layer's writer and reader, not one that takes them.</summary>
    public bool IsBuiltIn { get; init; }

    /// <summary>An array of such values is copied as it lies in memory.</summary>
    public bool IsPlain { get; init; }

    public string Write(string value) => IsBuiltIn ? $"writer.{Writer}({value})" : $"{Writer}(writer, {value})";

    public string Read => IsBuiltIn ? $"reader.{Reader}()" : $"{Reader}(reader)";
}
