using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>Drops records that come later than newer ones.</summary>
struct MovementFilter
{
    /// <summary>Nothing is as late as this. After a rest of that length the numbers may have begun anew.</summary>
    const double LongestDelay = 1;

    byte last;
    Connection? sender;
    double goodUntil;

    public bool Accepts(byte number, Connection? from)
    {
        if (from == sender && Time.Real < goodUntil && (sbyte)(number - last) <= 0) return false;
        (last, sender, goodUntil) = (number, from, Time.Real + LongestDelay);
        return true;
    }
}
