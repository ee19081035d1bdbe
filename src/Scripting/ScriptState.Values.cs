namespace Tavrin.Scripting;

public sealed partial class ScriptState
{
    internal void Push<T>(T value) => Converter<T>.Instance.Push(this, value);

    /// <summary>The value at a place of the stack. One of another kind is an error.</summary>
    internal T Read<T>(int index)
    {
        var converter = Converter<T>.Instance;
        return converter.Accepts(this, index)
            ? converter.Read(this, index)
            : throw new ScriptException($"{TypeNames.Of(typeof(T))} expected, got {Describe(index)}");
    }

    /// <summary>The kind of the value at a place of the stack, for messages.</summary>
    internal string Describe(int index) => Lua.TypeOf(Stack, index) switch
    {
        ELuaType.None => "nothing",
        ELuaType.Pointer => "pointer",
        ELuaType.Userdata when AnyConverter.ReadObject(this, index) is { } value => TypeNames.Of(value.GetType()),
        var type => type.ToString().ToLowerInvariant(),
    };
}
