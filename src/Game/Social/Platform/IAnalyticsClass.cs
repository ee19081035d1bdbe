namespace Tavrin.Social;

/// <summary>The platform's analytics. Properties are JSON objects.</summary>
public interface IAnalyticsClass
{
    void track(string eventName, string properties);

    void userSet(string properties);

    void userAdd(string properties);

    void userOnce(string properties);
}
