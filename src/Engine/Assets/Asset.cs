namespace Tavrin.Engine;

/// <summary>Something that is loaded by path and shared by whoever uses it.</summary>
public abstract class Asset
{
    /// <summary>Kept, since animators look their clips up by name in every frame.</summary>
    string? fileName;

    /// <summary>Where it was loaded from; empty for one made by code.</summary>
    public string Path
    {
        get;
        set
        {
            field = value;
            fileName = null;
        }
    } = "";

    /// <summary>The file's name without folder and extension, unless code gave it another.</summary>
    public string Name
    {
        get => field ?? (fileName ??= System.IO.Path.GetFileNameWithoutExtension(Path));
        set;
    }

    public override string ToString() => Path == "" ? Name : Path;
}
