namespace Tavrin.Engine;

/// <summary>A value that tasks read and write: their own, or one that the whole tree shares under a name.</summary>
public abstract class SharedVariable
{
    /// <summary>Takes the value that a tree's text gives. Throws <see cref="InvalidDataException"/> for a wrong one.</summary>
    internal abstract void Parse(string text);
}

/// <inheritdoc/>
public abstract class SharedVariable<T>(T value) : SharedVariable
{
    public T Value { get; set; } = value;

    internal override void Parse(string text) => Value = (T)TreeTypes.Parse(typeof(T), text);
}
