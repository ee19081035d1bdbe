namespace Tavrin.Scripting;

/// <summary>The height of the stack when a call began. Disposing it takes away all that came on top.</summary>
readonly ref struct StackTop(ScriptState state, int height)
{
    readonly int height = height;

    public void Dispose() => state.End(height);

    public static implicit operator int(StackTop top) => top.height;
}
