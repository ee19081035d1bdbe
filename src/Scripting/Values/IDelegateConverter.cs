namespace Tavrin.Scripting;

interface IDelegateConverter
{
    /// <summary>Makes a callback of exactly this type, which may carry a table as the function's first argument.</summary>
    int Construct(ScriptState state);
}
