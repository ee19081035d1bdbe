namespace Tavrin.Services.Http;

/// <param name="Body">It is sent as JSON.</param>
readonly record struct HttpAnswer(int Status, object Body)
{
    public static HttpAnswer Empty(int status) => new(status, new { });
}
