/*
 * Declares the same set of event overloads twice, once for names as text and once for eDotEvent,
 * without any code of its own. DotHelper is static and cannot derive from it, so the compiler does
 * not keep the two in step.
 */
using Tavrin.Scripting;

namespace Tavrin.Social;

/// <summary>What another reporter of events would have to offer. The game's own is <see cref="DotHelper"/>.</summary>
public abstract class DotBase
{
    public abstract void Event(string name);
    public abstract void Event(string name, string parameterName, long parameterValue);
    public abstract void Event(string name, string parameterName, string parameterValue);
    /// <summary>
    /// An int argument binds to the long overload and only fractional numbers come here, so whole
    /// numbers stay whole.
    /// </summary>
    public abstract void Event(string name, string parameterName, double parameterValue);
    public abstract void Event<T>(string name, IReadOnlyDictionary<string, T> dic);
    public abstract void Event(string name, ScriptTable table);

    public abstract void Event(eDotEvent name);
    public abstract void Event(eDotEvent name, string parameterName, long parameterValue);
    public abstract void Event(eDotEvent name, string parameterName, string parameterValue);
    public abstract void Event(eDotEvent name, string parameterName, double parameterValue);
    public abstract void Event<T>(eDotEvent name, IReadOnlyDictionary<string, T> dic);
    public abstract void Event(eDotEvent name, ScriptTable table);
}
