namespace Tavrin.ContentBuilder.Build;

/// <summary>What the last build was made from, kept in a file beside its result.</summary>
sealed class BuildRecord
{
    /// <summary>The dependencies of each step, with their states.</summary>
    public Dictionary<string, KeyValuePair<string, string>[]> Steps { get; } = [];

    public HashSet<string> Outputs { get; } = [];

    /// <summary>The record of another version of the builder counts as empty, but for the files that it made.</summary>
    public static BuildRecord Load(string file, string builder)
    {
        var record = new BuildRecord();
        if (!File.Exists(file)) return record;
        try
        {
            using var reader = new BinaryReader(File.OpenRead(file));
            var isCurrent = reader.ReadString() == builder;
            for (var count = reader.ReadInt32(); count > 0; count--) record.Outputs.Add(reader.ReadString());
            if (!isCurrent) return record;
            for (var count = reader.ReadInt32(); count > 0; count--)
            {
                var name = reader.ReadString();
                var dependencies = new KeyValuePair<string, string>[reader.ReadInt32()];
                for (var i = 0; i < dependencies.Length; i++) dependencies[i] = new(reader.ReadString(), reader.ReadString());
                record.Steps[name] = dependencies;
            }
        }
        catch (Exception error) when (error is IOException or ArgumentException or OverflowException)
        {
            // A build was interrupted while writing it: everything is built anew.
            record.Steps.Clear();
        }
        return record;
    }

    public void Save(string file, string builder)
    {
        using var stream = new MemoryStream();
        var writer = new BinaryWriter(stream);
        writer.Write(builder);
        writer.Write(Outputs.Count);
        foreach (var output in Outputs.Order(StringComparer.Ordinal)) writer.Write(output);
        writer.Write(Steps.Count);
        foreach (var (name, dependencies) in Steps.OrderBy(static s => s.Key, StringComparer.Ordinal))
        {
            writer.Write(name);
            writer.Write(dependencies.Length);
            foreach (var (dependency, state) in dependencies)
            {
                writer.Write(dependency);
                writer.Write(state);
            }
        }
        File.WriteAllBytes(file, stream.ToArray());
    }
}
