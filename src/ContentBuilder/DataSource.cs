using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Templates;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder;

/// <summary>Settings and lists of the game: the name of their class with its values.</summary>
static class DataSource
{
    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        if (text.Entries.ToArray() is not [var (name, values)]) throw text.Error("Data begins with the name of its class: 'ClientConfig:'.");
        var type = input.Data(name);
        var reader = new ValueText(input, static path => throw path.Error("There are no objects here."));
        return new DataFormat().ToBytes(type, values.IsNull ? [] : reader.ReadRecord(values, type, RecordMember.ListOf(type)!));
    }
}
