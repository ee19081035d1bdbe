namespace Tavrin.Engine;

/// <summary>What has happened to the file of <see cref="DeviceStore"/>.</summary>
public enum EStoreFault
{
    None,
    /// <summary>It was damaged, and the last good one is in its place.</summary>
    Restored,
    /// <summary>It was damaged, and there was no good one: all begins anew.</summary>
    Lost,
    /// <summary>It cannot be written: the disk is full, or the folder is somebody else's.</summary>
    Unsaved,
}
