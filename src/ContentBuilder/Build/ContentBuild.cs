using System.Collections.Concurrent;
using Tavrin.Content;
using Tavrin.ContentBuilder.Animation;
using Tavrin.ContentBuilder.Packs;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Build;

/// <summary>Builds a folder of sources into a folder that the program loads from. Only what changed is built anew.</summary>
public sealed class ContentBuild(string from, string to)
{
    readonly ContentSources sources = new(from);
    readonly ConcurrentQueue<SourceException> errors = [];

    /// <summary>Another builder or engine may write other bytes.</summary>
    static string Builder => $"{CodeDigest.Of(typeof(ContentBuild).Assembly)} {typeof(AssetFormat).Module.ModuleVersionId}";

    /// <summary>Where the protocol's descriptions lie. With them, the game's packs are built too.</summary>
    public string? Protocol { get; init; }

    /// <summary>The sources of the program for which the packs are.</summary>
    public string? Program { get; init; }

    /// <summary>What was wrong, in the order of the files.</summary>
    public IReadOnlyList<SourceException> Errors =>
        [.. errors.OrderBy(static e => e.File, StringComparer.Ordinal).ThenBy(static e => e.Line).DistinctBy(static e => e.ToString())];

    /// <summary>How many steps had to run.</summary>
    public int BuiltCount { get; private set; }

    /// <summary>The path by which the program loads what a source gives; null for a file that gives no asset.</summary>
    public static string? AssetOf(string source) => BuildSteps.AssetOf(source);

    /// <summary>True when everything was built. What has errors keeps its old result, and the rest is built all the same.</summary>
    public bool Run()
    {
        Directory.CreateDirectory(to);
        using var turn = WaitForTurn();
        var recordFile = to.TrimEnd('/') + ".record";
        var old = BuildRecord.Load(recordFile, Builder);
        var record = new BuildRecord();
        var due = new List<BuildStep>();
        foreach (var step in BuildSteps.List(sources, errors.Enqueue))
        {
            record.Outputs.UnionWith(step.Outputs);
            if (old.Steps.TryGetValue(step.Name, out var dependencies) && IsCurrent(step, dependencies)) record.Steps[step.Name] = dependencies;
            else due.Add(step);
        }

        var built = new ConcurrentDictionary<string, KeyValuePair<string, string>[]>();
        Parallel.ForEach(due, step =>
        {
            if (Run(step) is { } dependencies) built[step.Name] = dependencies;
        });
        foreach (var (name, dependencies) in built) record.Steps[name] = dependencies;
        BuiltCount = due.Count;
        if (Protocol != null)
        {
            var packs = new PackBuild(to, Protocol, $"{(Program == null ? "" : new ContentSources(Program).Mark)}{BuildMark.Hyphen}{sources.Mark}", old, record);
            packs.Run([.. record.Outputs]);
            BuiltCount += packs.BuiltCount;
        }
        foreach (var left in old.Outputs.Except(record.Outputs)) File.Delete(Path.Combine(to, left));
        record.Save(recordFile, Builder);
        return errors.IsEmpty;
    }

    /// <summary>After <see cref="Run()"/>: what the hands hold in a clip that was built.</summary>
    public List<HeldThing> HeldIn(string clip) => ClipSource.HeldIn(new BuildInput(sources, clip));

    bool IsCurrent(BuildStep step, KeyValuePair<string, string>[] dependencies) =>
        Array.TrueForAll(dependencies, d => sources.StateOf(d.Key) == d.Value) && Array.TrueForAll(step.Outputs, o => File.Exists(Path.Combine(to, o)));

    KeyValuePair<string, string>[]? Run(BuildStep step)
    {
        var input = new BuildInput(sources, step.Name);
        try
        {
            var results = step.Run(input);
            foreach (var error in input.Errors) errors.Enqueue(error);
            if (input.Errors.Count > 0) return null;
            for (var i = 0; i < results.Length; i++) Write(Path.Combine(to, step.Outputs[i]), results[i]);
            return [.. input.Dependencies];
        }
        catch (SourceException error)
        {
            errors.Enqueue(error);
        }
        catch (Exception error)
        {
            // Damaged files explain themselves; anything else is a fault of the builder, whose place matters.
            var message = error is InvalidDataException or IOException ? error.Message : error.ToString();
            errors.Enqueue(new SourceException(sources.FullName(step.Name), 0, message));
        }
        return null;
    }

    /// <summary>In one go, since a running game may be reading the file.</summary>
    public static void Write(string file, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, overwrite: true);
    }

    /// <summary>Two builds at a time would write the same files.</summary>
    FileStream WaitForTurn()
    {
        while (true)
        {
            try
            {
                return new FileStream(to.TrimEnd('/') + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Sleep(50);
            }
        }
    }
}
