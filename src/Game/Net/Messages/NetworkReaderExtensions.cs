/*
 * Rebuilds battle records from a network stream by taking their fields in exactly the order in
 * which they were written. The methods expect no tags or lengths between fields, so a change to
 * one side needs the same change on the other.
 */
using Tavrin.Character;
using Tavrin.Network;
using Tavrin.Skills;

namespace Tavrin.Net;

/// <summary>Reads what <see cref="NetworkWriterExtensions"/> wrote. A record always comes back new.</summary>
public static class NetworkReaderExtensions
{
    public static CharStateModel ReadCharStateModel(this NetworkReader reader) => new()
    {
        CurStateType = (EStateType)reader.ReadInt32(),
        CurSubStateType = (ESubStateType)reader.ReadInt32(),
        SubStateIsSuccess = reader.ReadBool(),
    };

    public static DisplayData ReadDisplayData(this NetworkReader reader) => new(reader.ReadUInt32(), reader.ReadInt32());

    /// <summary>
    /// Five ints in a row: swapped fields would still compile and read without an error.
    /// </summary>
    public static SkillExpressionData ReadSkillExpressionData(this NetworkReader reader) =>
        new(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());

    public static SkillConjureAimData ReadSkillConjureAimData(this NetworkReader reader) =>
        new(reader.ReadInt32(), reader.ReadVector3(), reader.ReadVector3(), reader.ReadFloat());
}
