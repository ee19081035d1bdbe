/*
 * Walks the source folders and lists a step for each thing to build. The steps only hold
 * functions, which run later with a BuildInput that notes what they read. Assets go through the
 * table of kinds by extension and are made known to the ContentSources; maps get their steps from
 * MapSource, some files are copied as they are, and all tables together make one step. A source
 * that fails with a SourceException while being listed is reported and left out, and the rest go
 * on.
 */
using System.Text;
using Tavrin.ContentBuilder.Animation;
using Tavrin.ContentBuilder.Maps;
using Tavrin.ContentBuilder.Models;
using Tavrin.ContentBuilder.Pictures;
using Tavrin.ContentBuilder.Sounds;
using Tavrin.ContentBuilder.Tables;
using Tavrin.ContentBuilder.Templates;
using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Build;

/// <summary>Finds out what there is to build.</summary>
static class BuildSteps
{
    /// <summary>The script that gives the tables to the others.</summary>
    public const string TableScript = "Lua/Configs.lua";

    const string TableFolder = "Tables";

    /// <summary>The kinds of sources by extension: what they give, and who builds them.</summary>
    static readonly Dictionary<string, (string Extension, Func<BuildInput, byte[]> Build)> kinds = new()
    {
        [".prefab"] = (".prefab", TemplateSources.BuildTemplate),
        [".scene"] = (".scene", TemplateSources.BuildScene),
        [".model"] = (".model", ModelSource.Build),
        [".bones"] = (".txt", BoneListSource.Build),
        [".mat"] = (".mat", MaterialSource.Build),
        [".surface"] = (".surface", SurfaceSource.Build),
        [".png"] = (".png", PictureSource.Build),
        [".icon"] = (".png", IconSource.Build),
        [".drawing"] = (".png", DrawingSource.Build),
        [".shader"] = (".shader", ShaderSource.Build),
        [".mixer"] = (".mixer", MixerSource.Build),
        [".clip"] = (".clip", ClipSource.Build),
        [".controller"] = (".controller", ControllerSource.Build),
        [".rig"] = (".rig", RigSource.Build),
        [".ogg"] = (".ogg", SoundSource.BuildRecorded),
        [".sound"] = (".ogg", SoundSource.BuildDescribed),
        [".asset"] = (".asset", DataSource.Build),
        [".tree"] = (".asset", TreeSource.Build),
        [".txt"] = (".txt", static input => input.ReadBytes()),
        [".json"] = (".json", static input => input.ReadBytes()),
        [".bytes"] = (".bytes", static input => input.ReadBytes()),
        [".otf"] = (".otf", static input => input.ReadBytes()),
        [".ttf"] = (".ttf", static input => input.ReadBytes()),
    };

    /// <summary>
    /// Gives the built path, as "a.icon" gives "a.png", or null for a source of no known kind.
    /// Extensions are matched with their case, so ".PNG" is not found.
    /// </summary>
    public static string? AssetOf(string source) =>
        kinds.TryGetValue(Path.GetExtension(source), out var kind) ? Path.ChangeExtension(source, kind.Extension)
        : source.EndsWith(MapFiles.Extension, StringComparison.Ordinal) ? new MapFiles(source).ClientScene
        : null;

    /// <summary>
    /// Fills the whole list before it returns, so that every asset is registered and every listing
    /// error reported before the caller runs a step.
    /// </summary>
    public static IEnumerable<BuildStep> List(ContentSources sources, Action<SourceException> report)
    {
        var steps = new List<BuildStep>();
        foreach (var path in (string[])[.. sources.Files("Assets"), .. sources.Files("BuiltIn")])
        {
            // Files with these extensions get neither a step nor an error, so the check has to
            // stand before the lookup that refuses unknown kinds.
            if (Path.GetExtension(path) is PictureSource.SettingsExtension or ClipText.LibraryExtension) continue;
            try
            {
                if (!kinds.TryGetValue(Path.GetExtension(path), out var kind))
                    throw new SourceException(sources.FullName(path), 0, "Nothing is built from files of this kind. Sounds are .ogg, pictures .png, and models texts: docs/assets.md.");
                var output = Path.ChangeExtension(path, kind.Extension);
                // Stands before the step is added, so that a source refused here with a
                // SourceException leaves no step behind.
                sources.AddAsset(output, path);
                // A kind builds one file, so its bytes are wrapped to match the single output.
                steps.Add(new BuildStep(path, [output], input => [kind.Build(input)]));
            }
            catch (SourceException error)
            {
                report(error);
            }
        }
        foreach (var path in sources.Files(MapFiles.Folder).Where(static path => Path.GetExtension(path) != MapFiles.ListExtension))
        {
            try
            {
                steps.Add(MapSource.StepOf(sources, path));
            }
            catch (SourceException error)
            {
                report(error);
            }
        }
        // These keep their path and bytes. Reading them through the input notes the file as a
        // dependency, so a change copies it anew.
        foreach (var path in (string[])[.. sources.Files("Fonts"), .. sources.Files("Lua"), .. sources.Files("ServerOnly"), .. sources.Files("NLog.config")])
            steps.Add(new BuildStep(path, [path], static input => [input.ReadBytes()]));
        // Without tables there is no step, and so neither of its two outputs. Their order here has
        // to match the order in which BuildTables returns the bytes.
        if (sources.Files(TableFolder).Count > 0) steps.Add(new BuildStep(TableFolder, ["ServerOnly/config.txt", TableScript], BuildTables));
        return steps;
    }

    static byte[][] BuildTables(BuildInput input)
    {
        // Notes the folder as a whole, because the tables are built together and both results
        // depend on them.
        var tables = new TableBuilder(input.UseFolder(TableFolder));
        // Reported instead of thrown, so that one run shows the errors of all tables. The step
        // still returns bytes, but with errors noted they are of no use.
        foreach (var error in tables.Errors) input.Report(new SourceException(error.File, error.Line, error.Message));
        return [Encoding.UTF8.GetBytes(tables.ConfigText), Encoding.UTF8.GetBytes(tables.Script)];
    }
}
