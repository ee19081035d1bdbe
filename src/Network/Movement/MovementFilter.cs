using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>Drops records that come later than newer ones.</summary>
struct MovementFilter
{
    /// <summary>Nothing is as late as this, and after a rest the numbers may have begun anew.</summary>
    const double LongestDelay = 1;

    byte last;
    Connection? sender;
    double time;

    public bool Accepts(byte number, Connection? from)
    {
        if (from == sender && Time.Real - time < LongestDelay && (sbyte)(number - last) <= 0) return false;
        (last, sender, time) = (number, from, Time.Real);
        return true;
    }
}
