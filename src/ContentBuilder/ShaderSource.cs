using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder;

/// <summary>Gives a shader of the engine a path in the content.</summary>
static class ShaderSource
{
    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly("shader");
        var name = text["shader"] ?? throw text.Error("This names a 'shader'.");
        return new ShaderFormat().ToBytes(Shaders.Find(name.Text) ?? throw name.Error($"There is no shader '{name.Text}'."));
    }
}
