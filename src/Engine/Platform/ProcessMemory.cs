using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>The collector and the C library both keep the pages of what was freed, and the gaps between what still lives.</summary>
public static class ProcessMemory
{
    /// <summary>Milliseconds. The window frees what nobody draws any more in the frames after the collection.</summary>
    const int TrimDelay = 1000;

    /// <summary>Hands those pages back to the system. It moves all objects together, which holds every thread for some frames' time: not for a battle.</summary>
    public static void GiveBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Task.Delay(TrimDelay).ContinueWith(static _ => TrimNativeHeap());
    }

    // Scripts and the graphics driver allocate there. Only glibc has this function.
    static unsafe void TrimNativeHeap()
    {
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim)) ((delegate* unmanaged<nuint, int>)trim)(0);
    }
}
