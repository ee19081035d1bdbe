/*
 * Puts battle records onto the network field by field, as bare values in a fixed order. That order
 * is the only link to NetworkReaderExtensions, so fields are added, removed or moved in both
 * classes together.
 */
using Tavrin.Character;
using Tavrin.Network;
using Tavrin.Skills;

namespace Tavrin.Net;

/// <summary>Records that travel without a mark of presence: the writer needs one that is there.</summary>
public static class NetworkWriterExtensions
{
    public static void WriteCharStateModel(this NetworkWriter writer, CharStateModel value)
    {
        writer.WriteInt32((int)value.CurStateType);
        writer.WriteInt32((int)value.CurSubStateType);
        writer.WriteBool(value.SubStateIsSuccess);
    }

    public static void WriteDisplayData(this NetworkWriter writer, DisplayData value)
    {
        writer.WriteUInt32(value.count);
        writer.WriteInt32(value.displayId);
    }

    /// <summary>
    /// Shares its name with the DisplayData writer and is chosen by the type of the argument; its
    /// counterpart is ReadSkillExpressionData.
    /// </summary>
    public static void WriteDisplayData(this NetworkWriter writer, SkillExpressionData value)
    {
        writer.WriteInt32(value.m_RoleSkillID);
        writer.WriteInt32(value.m_SkillID);
        writer.WriteInt32(value.m_ActiveTime);
        writer.WriteInt32(value.m_UseState);
        writer.WriteInt32(value.m_ProgressState);
    }

    public static void WriteDisplayData(this NetworkWriter writer, SkillConjureAimData value)
    {
        writer.WriteInt32(value.m_Type);
        // The direction goes before the position; both are vectors, so a swap would raise no error
        // when read.
        writer.WriteVector3(value.m_SendDirection);
        writer.WriteVector3(value.m_SendPosition);
        writer.WriteFloat(value.m_SendSpeed);
    }
}
