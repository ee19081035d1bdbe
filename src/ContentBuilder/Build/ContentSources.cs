/*
 * Lists and reads the files below a root, and turns the name of a dependency into a short text
 * that stands for its present state. ContentBuild compares that text with the one recorded by an
 * earlier build and skips a step when nothing differs. States and parsed texts are kept as long as
 * the object lives, so it takes a new object to see later changes. Assets must be noted with their
 * sources before their states are asked for, since a state once found stays.
 */
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Build;

/// <summary>The folder of sources, and the state of everything in it that a built file can depend on.</summary>
sealed class ContentSources(string root)
{
    /// <summary>What editors leave beside the sources.</summary>
    static readonly string[] leftovers = ["~", ".swp", ".user", ".orig"];

    readonly ConcurrentDictionary<string, string> states = [];
    readonly ConcurrentDictionary<string, Lazy<TextNode>> texts = [];
    /// <summary>
    /// A plain dictionary, unlike the two above, so adding must be over before steps read it in
    /// parallel.
    /// </summary>
    readonly Dictionary<string, string> sourceOfAsset = [];

    /// <summary>Six digits that change with any of the files, but not with what an editor leaves there.</summary>
    public string Mark
    {
        get
        {
            using var digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
            foreach (var file in Files("").Where(static file => !IsLeftover(file)))
            {
                // The path is hashed along with the content, so that renaming a file changes the
                // mark too.
                digest.AppendData(Encoding.UTF8.GetBytes(file));
                digest.AppendData(SHA256.HashData(File.ReadAllBytes(FullName(file))));
            }
            return Convert.ToHexStringLower(digest.GetHashAndReset(), 0, 3);
        }
    }

    /// <summary>All files in a folder and below it, as paths from the root, sorted.</summary>
    public IReadOnlyList<string> Files(string folder)
    {
        var start = Path.Combine(root, folder);
        // The name of a single file gives just that file, and a name that does not exist gives an
        // empty list instead of an error.
        if (!Directory.Exists(start)) return File.Exists(start) ? [folder] : [];
        var files = Directory.GetFiles(start, "*", SearchOption.AllDirectories);
        for (var i = 0; i < files.Length; i++) files[i] = Path.GetRelativePath(root, files[i]).Replace('\\', '/');
        // The order of the file system is not fixed. Without the sorting, Mark and the state of a
        // folder could change though no file did.
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }

    /// <summary>Notes which source an asset is built from.</summary>
    public void AddAsset(string asset, string source)
    {
        if (!sourceOfAsset.TryAdd(asset, source)) throw new SourceException(FullName(source), 0, $"'{sourceOfAsset[asset]}' already gives '{asset}'.");
    }

    public string? SourceOf(string asset) => sourceOfAsset.GetValueOrDefault(asset);

    public string FullName(string path) => Path.Combine(root, path);

    /// <summary>
    /// Steps run in parallel and may ask for the same text. GetOrAdd may make two Lazy objects but
    /// keeps one, so the file is parsed once. A parse error is kept as well and thrown again to
    /// whoever asks next.
    /// </summary>
    public TextNode ReadText(string path) =>
        texts.GetOrAdd(path, p => new(() => TextNode.Parse(FullName(p), File.ReadAllText(FullName(p))))).Value;

    /// <summary>A text that changes when what a dependency names does.</summary>
    public string StateOf(string dependency) => states.GetOrAdd(dependency, FindState);

    /// <summary>
    /// A leading dot counts in any part of the path, so what lies in a hidden folder is left out
    /// too.
    /// </summary>
    static bool IsLeftover(string file) => file.Split('/').Any(static name => name.StartsWith('.')) || leftovers.Any(ending => file.EndsWith(ending, StringComparison.Ordinal));

    string FindState(string dependency)
    {
        // A dependency is a kind, a space and a name. Only the first space divides them, so 'file
        // maps/old town.txt' names 'maps/old town.txt'.
        var space = dependency.IndexOf(' ');
        var name = dependency[(space + 1)..];
        switch (dependency[..space])
        {
            case "file":
                var file = new FileInfo(FullName(name));
                // A missing file has the empty state, so a step that looked for it in vain runs
                // again once it appears.
                return file.Exists ? $"{file.Length} {file.LastWriteTimeUtc.Ticks}" : "";
            case "folder":
                // The paths are part of the state, so an added, removed or renamed file changes it
                // as much as an edited one.
                return string.Join('\n', Files(name).Select(f => $"{f} {StateOf("file " + f)}"));
            case "asset":
                return SourceOf(name) ?? "";
            case "component":
                return ComponentType.Find(name) is { } component ? Digest([.. component.Fields.Select(static f => (f.Name, f.Type))]) : "";
            case "data":
                return DataFormat.Find(name) is { } data ? Digest([("", data)]) : "";
            case "tree":
                return TreeTypes.Find(name) is { } task ? Digest([.. task.GetFields().Select(static f => (f.Name, f.FieldType))]) : "";
            default:
                return "";
        }
    }

    /// <summary>Changes when there are other values to set.</summary>
    static string Digest((string Name, Type Type)[] values)
    {
        var text = new StringBuilder();
        var described = new HashSet<Type>();
        foreach (var (name, type) in values) Describe(name, type);
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())).AsSpan(0, 8));

        void Describe(string name, Type type)
        {
            text.Append(name).Append(' ').Append(type).Append('\n');
            // A type is opened up only the first time. This also ends the recursion for types that
            // contain themselves.
            if (!described.Add(type)) return;
            // Only the names of an enum count here, not their numbers.
            if (type.IsEnum) text.AppendJoin(' ', Enum.GetNames(type));
            foreach (var part in type.IsArray ? [type.GetElementType()!] : type.GenericTypeArguments) Describe("", part);
            foreach (var member in RecordMember.ListOf(type) ?? []) Describe(member.Name, member.Type);
        }
    }
}
