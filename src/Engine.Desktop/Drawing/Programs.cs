/*
 * Builds OpenGL programs from embedded shader sources and keeps each under its fragment file,
 * variant flags and pass number. Get looks there first; otherwise Build writes the #version and
 * #define lines, puts the shared and the own source behind them, compiles both stages and links. A
 * failure throws before anything is stored, so the next Get tries again. EndFrame drops the
 * references that programs hold between frames.
 */
using System.Text;

namespace Tavrin.Engine.Desktop;

/// <summary>Shader programs, put together from the files in <c>Shaders</c> when they are first needed.</summary>
sealed unsafe class Programs
{
    /// <summary>
    /// Each flag set in a variant becomes one #define with this text behind it as it stands, so an
    /// entry may carry a value too, as OVERDRAW does.
    /// </summary>
    static readonly (EVariant Flag, string Name)[] names =
    [
        (EVariant.Lit, "LIT"), (EVariant.Textured, "TEXTURED"), (EVariant.Skinned, "SKINNED"), (EVariant.Shadows, "SHADOWS"),
        (EVariant.SoftShadows, "SOFT_SHADOWS"), (EVariant.Fog, "FOG"), (EVariant.Darkness, "LIGHT_AREA_CIRCLE"), (EVariant.Cutoff, "CUTOFF"),
        (EVariant.Dissolve, "DISSOLVE"), (EVariant.Rim, "RIM"), (EVariant.Clipped, "CLIPPED"), (EVariant.Water, "WATER"),
        (EVariant.Gray, "GRAY"), (EVariant.GrayByCorner, "GRAY_BY_CORNER"), (EVariant.Circle, "CIRCLE"), (EVariant.Mask, "MASK"),
        (EVariant.Overdraw, "OVERDRAW vec4(0.8, 0.2, 0.1, 0.12)"), (EVariant.DepthMap, "DEPTH_MAP"), (EVariant.Veil, "VEIL"), (EVariant.Grain, "GRAIN"),
        (EVariant.DepthShadows, "DEPTH_SHADOWS"), (EVariant.DepthOnly, DepthShadows.DepthOnlyKeyword), (EVariant.ShadowDepthOnly, DepthShadows.ShadowDepthOnlyKeyword),
        (EVariant.Cutaway, "CUTAWAY"), (EVariant.Deep, "DEEP"), (EVariant.Still, "STILL"),
    ];

    readonly Dictionary<(string Name, EVariant Variant, int Pass), GpuProgram> programs = [];

    /// <summary>A program of a pair of files; <paramref name="pass"/> tells apart those that one file holds.</summary>
    public GpuProgram Get(string vertex, string fragment, EVariant variant = EVariant.None, int pass = 0)
    {
        // The fragment file alone tells the pairs apart.
        if (programs.TryGetValue((fragment, variant, pass), out var program)) return program;
        return programs[(fragment, variant, pass)] = Build(vertex, fragment, variant, pass);
    }

    /// <summary>The next frame gives every program its values anew, so none need hold a battle's textures until then.</summary>
    public void EndFrame()
    {
        foreach (var program in programs.Values) (program.Material, program.Overrides) = (null, null);
    }

    static GpuProgram Build(string vertex, string fragment, EVariant variant, int pass)
    {
        // GLSL wants #version before all else, so the defines follow it and the sources come last.
        // Lit and Fog in pass 1 give the version line, then LIT, FOG and PASS 1.
        var head = new StringBuilder("#version 330\n");
        foreach (var (flag, name) in names)
            if ((variant & flag) != 0) head.Append($"#define {name}\n");
        head.Append($"#define PASS {pass}\n");
        var program = Gl.CreateProgram();
        Attach(program, Gl.VertexShader, vertex + ".vert", head + Read("haze.glsl") + Read(vertex + ".vert"));
        Attach(program, Gl.FragmentShader, fragment + ".frag", head + Read("air.glsl") + Read(fragment + ".frag"));
        Gl.LinkProgram(program);
        int linked;
        Gl.GetProgram(program, Gl.LinkStatus, &linked);
        // Each stage compiles alone; whether the outputs of one match the inputs of the other
        // shows only at linking.
        if (linked == 0) throw new InvalidOperationException($"The shaders {vertex} and {fragment} ({variant}) don't fit together.");
        return new GpuProgram(program);
    }

    static void Attach(uint program, int kind, string name, string source)
    {
        var shader = Gl.Compile(kind, source, out var error) ?? throw new InvalidOperationException($"Shader {name}: {error}");
        Gl.AttachShader(program, shader);
        // This only marks an attached shader, and OpenGL keeps it for as long as the program holds
        // it.
        Gl.DeleteShader(shader);
    }

    static string Read(string file)
    {
        // The stream is null for a name that isn't embedded, and StreamReader then throws.
        using var reader = new StreamReader(typeof(Programs).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }
}
