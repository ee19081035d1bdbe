/*
 * Writes the properties as a JSON string and passes them to the platform object, which takes text
 * instead of a dictionary. Without that object the calls do nothing.
 */
using System.Text.Json;
using Tavrin.App;

namespace Tavrin.Social;

/// <summary>Hands events and properties of the player to the analytics service. <see cref="DotHelper"/> makes them.</summary>
public sealed class Analytics() : PlatformBridge<IAnalyticsClass>(androidPkgName)
{
    public const string androidPkgName = PkgInfo.androidPkgName + ".analytics.Analytics";

    /// <summary>
    /// When androidObject is null, ChangeDic is not run either, so nothing is serialised.
    /// </summary>
    public void track(string eventName, Dictionary<string, object?> properties) => androidObject?.track(eventName, ChangeDic(properties));

    public void userSet(Dictionary<string, object?> properties) => androidObject?.userSet(ChangeDic(properties));

    public void userAdd(Dictionary<string, object?> properties) => androidObject?.userAdd(ChangeDic(properties));

    public void userOnce(Dictionary<string, object?> properties) => androidObject?.userOnce(ChangeDic(properties));

    /// <summary>
    /// Shared by the four calls, so that the same options apply to the numbers in each.
    /// </summary>
    static string ChangeDic(Dictionary<string, object?> properties) => JsonSerializer.Serialize(properties, DecimalPointConverter.Options);
}
