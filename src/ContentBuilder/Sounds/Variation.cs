using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Sounds;

/// <summary>How a sound that is used differs from its text: factors on its hertz and on its seconds, and other noise.</summary>
readonly record struct Variation(float Pitch, float Stretch, int Seed)
{
    public static Variation None => new(1, 1, 0);

    /// <summary>This, with what a text adds.</summary>
    public Variation And(TextNode text) =>
        new(Pitch * Factor(text["pitch"]), Stretch * Factor(text["stretch"]), Seed * 31 + (text["seed"]?.Int() ?? 0));

    static float Factor(TextNode? text) => text == null ? 1 : text.Float() > 0 ? text.Float() : throw text.Error("A factor is above 0.");
}
