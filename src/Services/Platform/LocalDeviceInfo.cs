/*
 * Reads free memory and processor speed from the text files in which Linux publishes them; where
 * such a file is missing, the call throws.
 */
using System.Globalization;
using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>Measures this machine. Where the system does not tell, a call fails.</summary>
sealed class LocalDeviceInfo : IDeviceInfoClass
{
    public long getFreeMem()
    {
        const string name = "MemAvailable:";
        var line = File.ReadLines("/proc/meminfo").First(static l => l.StartsWith(name, StringComparison.Ordinal));
        // "MemAvailable:   2048 kB" loses its name and unit, then gives 2048 * 1024 = 2097152
        // bytes.
        return long.Parse(line.AsSpan(name.Length).TrimEnd("kB "), NumberStyles.AllowLeadingWhite, CultureInfo.InvariantCulture) * 1024;
    }

    public int getMaxCpuFreq(int core) =>
        int.Parse(File.ReadAllText($"/sys/devices/system/cpu/cpu{core}/cpufreq/cpuinfo_max_freq").AsSpan().Trim(), NumberStyles.None, CultureInfo.InvariantCulture);
}
