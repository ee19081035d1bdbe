namespace Tavrin.Scripting;

/// <summary>Carries the values of one type over the border. There is one for each type; see <see cref="Converters"/>.</summary>
abstract class Converter
{
    /// <summary>Whether a script value can become one of this type.</summary>
    public abstract bool Accepts(ScriptState state, int index);

    /// <summary>How close an accepted value is to this type; decides between overloads.</summary>
    public virtual EMatch Rate(ScriptState state, int index) => EMatch.Same;

    public abstract void PushBoxed(ScriptState state, object value);
}

abstract class Converter<T> : Converter
{
    public static readonly Converter<T> Instance = (Converter<T>)Converters.Create(typeof(T));

    public abstract void Push(ScriptState state, T value);

    /// <summary>Only for what it accepts.</summary>
    public abstract T Read(ScriptState state, int index);

    /// <summary>Gives the script's object another value, where structs are its own copies.</summary>
    public virtual void Replace(ScriptState state, int index, T value) { }

    public sealed override void PushBoxed(ScriptState state, object value) => Push(state, (T)value);
}
