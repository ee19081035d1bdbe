namespace Tavrin.App;

/// <summary>The backend's answer.</summary>
public class HttpRespondModel
{
    /// <summary>200 when all went well.</summary>
    public int Code;
    public string? Message;
}

/// <summary>The backend's answer with data.</summary>
public sealed class HttpRespondModel<T> : HttpRespondModel
{
    public T? Data;
}
