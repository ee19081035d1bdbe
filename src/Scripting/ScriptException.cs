namespace Tavrin.Scripting;

/// <summary>An error of a script, or a call between script and program that cannot work.</summary>
public sealed class ScriptException(string message, string? scriptTrace = null, Exception? cause = null) : Exception(message, cause)
{
    /// <summary>Where in the scripts it happened.</summary>
    public string? ScriptTrace { get; } = scriptTrace;

    public override string? StackTrace => ScriptTrace == null ? base.StackTrace : $"{ScriptTrace}\n{base.StackTrace}";
}
