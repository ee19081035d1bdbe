/*
 * Turns the game's events into track calls of the analytics service. Each Event overload brings
 * its arguments into a dictionary with text keys, those for eDotEvent by way of the text
 * overloads, and they all end in TracWithBase, which merges in getBaseParams. The base values are
 * read from static fields at the moment of sending, so an event carries whatever the scripts and
 * InitUserData have set by then. Until that happens, and again after a reset, the fields hold the
 * values of SetDefaults.
 */
using System.Globalization;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Social;

/// <summary>
/// Reports events to the analytics service. Each carries what the game knows of player and build, and that goes before
/// what the caller gives under the same name. The scripts fill in the fields.
/// </summary>
public static partial class DotHelper
{
    /// <summary>
    /// The null! only quiets the compiler: the static constructor runs SetDefaults before any
    /// member can be used.
    /// </summary>
    public static string country = null!, wid = null!, system = null!;
    public static string? ip;
    public static int server_id;
    public static int coins_amount, diamond_amount, ad_amount, level;
    public static bool is_banned;
    public static string role_name = null!;
    public static string Role_configuration1 = null!, Role_configuration2 = null!, Role_configuration3 = null!, Role_configuration4 = null!;
    public static int charge_amount, invited_amount, total_active_days, continuous_login_days, fighting_capacity;

    /// <summary>
    /// Private, so that other classes can set it only through InitUserData, which gives the crash
    /// reporter the same id.
    /// </summary>
    static string uin = null!;

    static DotHelper()
    {
        SetDefaults();
        // A static constructor runs only once, so a later reset has to call SetDefaults itself to
        // drop the former player's values.
        Statics.OnReset(SetDefaults);
    }

    /// <summary>The player is known. Crashes are reported under the same id.</summary>
    public static void InitUserData(string UID)
    {
        uin = UID;
        BugReportor.SetUserId(UID);
    }

    public static string GetUin() => uin;

    /// <summary>What every event carries.</summary>
    public static Dictionary<string, object?> getBaseParams() => new()
    {
        ["apiid"] = "",
        ["version"] = ClientConst.clientVersion,
        ["country"] = country,
        ["wid"] = wid,
        ["system"] = system,
        ["server_id"] = server_id,
        ["Bundle_id"] = PkgInfo.identifier,
        ["uin"] = uin,
        ["coins_amount"] = coins_amount,
        ["diamond_amount"] = diamond_amount,
        ["ad_amount"] = ad_amount,
        ["role_level"] = level,
        ["role_name"] = role_name,
        ["is_banned"] = is_banned ? 1 : 0,
        ["continuous_login_days"] = continuous_login_days,
        ["fighting_capacity"] = fighting_capacity,
    };

    public static void Event(string name) => TracWithBase(name, null);

    public static void Event(string name, string parameterName, string parameterValue) => TracWithBase(name, new() { [parameterName] = parameterValue });

    public static void Event(string name, string parameterName, long parameterValue) => TracWithBase(name, new() { [parameterName] = parameterValue });

    public static void Event(string name, string parameterName, double parameterValue) => TracWithBase(name, new() { [parameterName] = parameterValue });

    /// <summary>
    /// Copies the values into a new dictionary, because MergeDic writes into the one it gets and
    /// the caller's must stay as it is.
    /// </summary>
    public static void Event<T>(string name, IReadOnlyDictionary<string, T> dic) => TracWithBase(name, dic.ToDictionary(static p => p.Key, static p => (object?)p.Value));

    public static void Event(string name, ScriptTable table) => TracWithBase(name, ToProperties(table));

    /// <summary>
    /// The member's name is the text that is sent, so renaming a member of eDotEvent renames the
    /// event at the service.
    /// </summary>
    public static void Event(eDotEvent name) => Event(name.ToString());

    public static void Event(eDotEvent name, string parameterName, string parameterValue) => Event(name.ToString(), parameterName, parameterValue);

    public static void Event(eDotEvent name, string parameterName, long parameterValue) => Event(name.ToString(), parameterName, parameterValue);

    public static void Event(eDotEvent name, string parameterName, double parameterValue) => Event(name.ToString(), parameterName, parameterValue);

    public static void Event<T>(eDotEvent name, IReadOnlyDictionary<string, T> dic) => Event(name.ToString(), dic);

    public static void Event(eDotEvent name, ScriptTable table) => Event(name.ToString(), table);

    /// <summary>Sends an event with its own values and those of every event.</summary>
    public static void TracWithBase(string name, Dictionary<string, object?>? dict) =>
        SDKHelper.getAnalyticsInstance().track(name, MergeDic(getBaseParams(), dict));

    /// <summary>
    /// Changes and returns targetDic itself, so pass only a dictionary that nobody else needs
    /// unchanged. Null means that the event has no values of its own.
    /// </summary>
    static Dictionary<string, object?> MergeDic(Dictionary<string, object?> baseDic, Dictionary<string, object?>? targetDic)
    {
        if (targetDic == null) return baseDic;
        // The indexer overwrites, which lets the base win: if server_id is 3 and the caller gives
        // "server_id" as 5, 3 is sent.
        foreach (var (key, value) in baseDic) targetDic[key] = value;
        return targetDic;
    }

    /// <summary>Keys that read the same, as 1 and "1", are an error.</summary>
    static Dictionary<string, object?> ToProperties(ScriptTable table)
    {
        var properties = new Dictionary<string, object?>();
        // The invariant culture keeps a key such as 1.5 the same on devices that write a decimal
        // comma. Add, unlike the indexer, throws when two keys give the same text.
        foreach (var (key, value) in table.GetPairs()) properties.Add(Convert.ToString(key, CultureInfo.InvariantCulture) ?? "", value);
        return properties;
    }

    /// <summary>
    /// Covers all the fields declared above. A new field needs its line here, or its value would
    /// survive a reset.
    /// </summary>
    static void SetDefaults()
    {
        country = " ";
        wid = " ";
        system = "Android";
        uin = "";
        ip = null;
        role_name = "";
        Role_configuration1 = Role_configuration2 = Role_configuration3 = Role_configuration4 = "";
        server_id = -1;
        coins_amount = diamond_amount = ad_amount = level = charge_amount = invited_amount = total_active_days = continuous_login_days = fighting_capacity = 0;
        is_banned = false;
    }
}
