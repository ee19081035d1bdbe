namespace Tavrin.Scripting;

/// <summary>The arguments of one call, kept together without a list or boxes.</summary>
interface IArguments
{
    void Push(ScriptState state);
}
