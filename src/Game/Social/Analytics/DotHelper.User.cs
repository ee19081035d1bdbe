/*
 * Writes the properties that the analytics service keeps for a player, as distinct from single
 * events. SetUserProperties sends a snapshot of the static fields in DotHelper, which must be
 * filled before; the other senders pass on only what their caller gives.
 */
using Tavrin.Scripting;

namespace Tavrin.Social;

/// <summary>What the analytics service keeps of the player.</summary>
public static partial class DotHelper
{
    /// <summary>
    /// Differs from getBaseParams in form: the level is called "level" here and "role_level" there,
    /// and is_banned stays a bool instead of 1 or 0.
    /// </summary>
    public static Dictionary<string, object?> GetUserProperties() => new()
    {
        ["uin"] = uin,
        ["coins_amount"] = coins_amount,
        ["diamond_amount"] = diamond_amount,
        ["ad_amount"] = ad_amount,
        ["level"] = level,
        ["role_name"] = role_name,
        ["charge_amount"] = charge_amount,
        ["invited_amount"] = invited_amount,
        ["total_active_days"] = total_active_days,
        ["is_banned"] = is_banned,
        ["continuous_login_days"] = continuous_login_days,
        ["fighting_capacity"] = fighting_capacity,
    };

    public static void SetUserProperties() => SDKHelper.getAnalyticsInstance().userSet(GetUserProperties());

    public static void UserSet(ScriptTable luaData) => SDKHelper.getAnalyticsInstance().userSet(ToProperties(luaData));

    /// <summary>Adds to a number that is kept.</summary>
    public static void AddUserProperty(string eventName, object value) => SDKHelper.getAnalyticsInstance().userAdd(new() { [eventName] = value });

    /// <summary>Sets what was never set.</summary>
    public static void SetUserPropertyOnce(string eventName, object value) => SDKHelper.getAnalyticsInstance().userOnce(new() { [eventName] = value });

    /// <summary>The player has paid.</summary>
    public static void DotCharge(double chargeValue, double chargeTime, bool isFirstCharge)
    {
        var analytics = SDKHelper.getAnalyticsInstance();
        // Time and amount of the first payment go through userOnce, so a repeated call does not
        // replace them.
        if (isFirstCharge) analytics.userOnce(new() { ["first_charge_time"] = chargeTime, ["first_charge_amount"] = chargeValue });
        else analytics.userSet(new() { ["last_recharge_time"] = chargeTime });
        // Added for the first payment too: charges of 5 and then 10 add up to 15. The static field
        // charge_amount is not changed by this.
        AddUserProperty("charge_amount", chargeValue);
    }
}
