namespace Tavrin.Engine;

public static partial class Assets
{
    /// <summary>What a background load has read, while the main thread puts it together.</summary>
    static Preparation? prepared;

    /// <summary>Off, what is loaded without blocking comes with the next frame, however long that takes: for runs that must repeat exactly.</summary>
    public static bool LoadsInBackground { get; set; } = true;

    /// <summary>Loads without blocking. Files are read and unpacked on another thread, with everything that the asset names.</summary>
    public static Operation<T> LoadAsync<T>(string path) where T : class
    {
        var operation = new Operation<T>();
        Prepare(path, () => operation.Complete(Load<T>(path)));
        return operation;
    }

    /// <summary>The same for a type that is known at run time. Whoever loses interest completes the operation himself.</summary>
    public static Operation<object> LoadAsync(string path, Type type)
    {
        var operation = new Operation<object>();
        Prepare(path, () =>
        {
            if (!operation.IsDone) operation.Complete(Load(path, type));
        });
        return operation;
    }

    /// <summary>Reads what a path needs, then goes on with <paramref name="load"/> on the main thread.</summary>
    internal static void Prepare(string path, Action load)
    {
        if (!LoadsInBackground || loaded.ContainsKey(path))
        {
            MainThread.Post(load);
            return;
        }
        var (source, world) = (Source, Statics.World);
        ThreadPool.QueueUserWorkItem(_ =>
        {
            var preparation = new Preparation(source);
            preparation.Add(path);
            MainThread.Post(() =>
            {
                // Whoever asked for it went with its world.
                if (world != Statics.World) return;
                prepared = preparation;
                Guard.Run(load);
                prepared = null;
            });
        });
    }

    sealed class Preparation(IAssetSource source)
    {
        readonly Dictionary<string, object> assets = [];
        readonly Dictionary<string, ReadOnlyMemory<byte>> files = [];

        public object? Take(string path) => assets.Remove(path, out var asset) ? asset : null;

        public ReadOnlyMemory<byte>? TakeBytes(string path) => files.Remove(path, out var bytes) ? bytes : default(ReadOnlyMemory<byte>?);

        public void Add(string path)
        {
            if (assets.ContainsKey(path) || files.ContainsKey(path) || loaded.ContainsKey(path)) return;
            try
            {
                if (AssetFormats.Of(path) is not { } format || source.Open(path) is not { } bytes) return;
                if (format.IsPlainData)
                {
                    assets[path] = Read(path, format, bytes);
                    return;
                }
                files[path] = bytes;
                foreach (var reference in AssetFormats.ReferencesOf(path, bytes)) Add(reference);
            }
            catch (Exception)
            {
                // The main thread meets the same damage, and reports it there.
            }
        }
    }
}
