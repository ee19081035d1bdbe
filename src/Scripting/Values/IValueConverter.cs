namespace Tavrin.Scripting;

/// <summary>Reads and boxes plain values whose type is only known from their userdata.</summary>
interface IValueConverter
{
    object ReadBoxed(ScriptState state, int index);
}
