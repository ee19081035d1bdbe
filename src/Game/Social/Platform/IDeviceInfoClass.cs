namespace Tavrin.Social;

/// <summary>What the platform measures of the device. A call may fail.</summary>
public interface IDeviceInfoClass
{
    /// <summary>Free memory in bytes.</summary>
    long getFreeMem();

    /// <summary>The highest clock of a core in kilohertz.</summary>
    int getMaxCpuFreq(int core);
}
