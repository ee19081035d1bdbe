/*
 * Reads the model, machine id, menu language and battery state from the registry and kernel32.
 * Nothing is kept: each property asks the system again whenever it is read. What isn't found comes
 * back as null, or as an empty text for the locale.
 */
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Microsoft.Win32;

namespace Tavrin.Engine;

/// <summary>What Windows says of the machine. <see cref="Device"/> asks here.</summary>
[SupportedOSPlatform("windows")]
static unsafe partial class WindowsDevice
{
    const int LocaleNameSize = 85;
    const byte HasNoBattery = 128, IsCharging = 8, Unknown = 255;

    public static string? Model => Read(@"HARDWARE\DESCRIPTION\System\BIOS", "SystemProductName");

    public static string? UniqueId => Read(@"SOFTWARE\Microsoft\Cryptography", "MachineGuid");

    /// <summary>Such as "zh-CN": the language of the menus, not that of dates and numbers.</summary>
    public static string Locale
    {
        get
        {
            var name = stackalloc char[LocaleNameSize];
            return LCIDToLocaleName(GetUserDefaultUILanguage(), name, LocaleNameSize, 0) > 0 ? new string(name) : "";
        }
    }

    /// <summary>Null without one.</summary>
    public static (float Level, EBattery Status)? Battery
    {
        get
        {
            // A charge that Windows doesn't know is 255 percent, so the upper bound drops it too.
            if (GetSystemPowerStatus(out var power) == 0 || power.Flags is Unknown || (power.Flags & HasNoBattery) != 0 || power.Percent > 100) return null;
            // The order decides: on mains and not charging, 100 percent is Full and 80 is
            // NotCharging. Mains of unknown state, 255, count as Discharging.
            var status = (power.Flags & IsCharging) != 0 ? EBattery.Charging
                : power.HasMains != 1 ? EBattery.Discharging
                : power.Percent == 100 ? EBattery.Full
                : EBattery.NotCharging;
            return (power.Percent / 100f, status);
        }
    }

    static string? Read(string key, string value)
    {
        using var opened = Registry.LocalMachine.OpenSubKey(key);
        // An empty text or a value of another type counts as missing.
        return opened?.GetValue(value) is string { Length: > 0 } text ? text : null;
    }

    [LibraryImport("kernel32")]
    private static partial ushort GetUserDefaultUILanguage();

    [LibraryImport("kernel32")]
    private static partial int LCIDToLocaleName(uint locale, char* name, int size, uint flags);

    [LibraryImport("kernel32")]
    private static partial int GetSystemPowerStatus(out PowerStatus status);

    /// <summary>
    /// Windows fills this by position: four bytes, then two ints, 12 bytes in all. Keep order and
    /// types.
    /// </summary>
    readonly record struct PowerStatus(byte HasMains, byte Flags, byte Percent, byte SavesPower, int SecondsLeft, int SecondsFull);
}
