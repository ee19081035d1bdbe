using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Items;
using static Tavrin.Render.ELookShape;

namespace Tavrin.Render;

/// <summary>One way in which something is drawn. Colours and other values make no difference to the driver.</summary>
public readonly record struct Look(ELookShape Shape, Material Material)
{
    const string Fading = Const.AlphaCharacterShaderName;
    /// <summary>The driver tells textures apart only by their kind: smooth, with smaller versions, and sides that are powers of two.</summary>
    const int TextureSide = 64;

    static readonly Texture anyTexture = new(TextureSide, TextureSide, new byte[TextureSide * TextureSide * 4]);

    /// <summary>Walls, rocks, other players, the signs over goods, and their glow.</summary>
    public bool IsOftenInTheWay => Shape == Ribbon ? Material.Shader != Shaders.Ui : Material.Shader is Shaders.Solid or Shaders.Unlit && !Material.Values.Any();

    /// <summary>What any battle can show. A new shader, keyword or use of one belongs here.</summary>
    public static Look[] OfBattles() =>
    [
        new(Model, new(Shaders.Solid)),
        new(Model, Grains.NewMaterial()),
        new(Model, new(Shaders.Unlit)),
        new(Model, new(Shaders.Water)),
        new(Model, new(Shaders.DeepWater)),
        new(Model, new(Shaders.Transparent)),
        new(Model, new(Shaders.SeeThrough)),
        new(Model, new(Shaders.Additive)),
        new(Model, new(Shaders.Ui)),
        new(Model, new(Fading)),
        new(Figure, new(Shaders.Solid)),
        new(Figure, Textured(Shaders.Solid)),
        new(Figure, new(Fading)),
        new(Figure, Textured(Fading)),
        new(Figure, Dissolving()),
        new(Ribbon, new(Shaders.Transparent)),
        new(Ribbon, Textured(Shaders.Transparent)),
        new(Ribbon, new(Shaders.Unlit)),
        new(Ribbon, new(Shaders.Ui)),
    ];

    /// <summary>The wall of the poison circle, which looks the same in the dark.</summary>
    public static Look OfWall() => new(Model, new(Shaders.Curtain));

    /// <summary>Whoever is reborn cannot be hurt for a while, and has a rim of light.</summary>
    public static Look[] OfTheReborn() => [.. OfBattles().Where(static look => look.Shape == Figure && !look.Material.Values.Any()).Select(WithRim)];

    static Material Textured(string shader) => new(shader) { MainTexture = anyTexture };

    static Material Dissolving()
    {
        var material = new Material(Shaders.Solid);
        material.SetFloat("_DissolveFactor", 1);
        return material;
    }

    static Look WithRim(Look look)
    {
        look.Material.SetKeyword(RendererFade.RimKeyword, on: true);
        return look;
    }
}
