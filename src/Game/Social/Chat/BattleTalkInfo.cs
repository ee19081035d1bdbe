using System.Numerics;

namespace Tavrin.Social;

/// <summary>One line of the battle's chat. Its fields travel in this order.</summary>
public sealed class BattleTalkInfo
{
    public TalkInfoType m_Type;
    /// <summary>Reserved; always 0.</summary>
    public int m_Guid;
    public string? m_Content = "";
    /// <summary>The row of QuickTag that the line comes from; 0 for free text.</summary>
    public int m_MarkId;
    public uint m_PlayerNetId;
    /// <summary>Only in a friend's message.</summary>
    public string? m_PlayerUID = "", m_PlayerName = "";
    /// <summary>The marked item; 0 for none.</summary>
    public int m_ItemId;
    public uint m_ItemNetId;
    public float m_PosX, m_PosY, m_PosZ;
    /// <summary>Only in a friend's message.</summary>
    public bool hasRead;

    /// <summary>Where the mark is in the world.</summary>
    public Vector3 Position
    {
        get => new(m_PosX, m_PosY, m_PosZ);
        set
        {
            m_PosX = value.X;
            m_PosY = value.Y;
            m_PosZ = value.Z;
        }
    }

    /// <summary>Empties all but <see cref="m_ItemNetId"/> and <see cref="hasRead"/>.</summary>
    public void Reset()
    {
        m_Type = TalkInfoType.None;
        m_Guid = m_MarkId = m_ItemId = 0;
        m_PlayerNetId = 0;
        m_Content = m_PlayerUID = m_PlayerName = "";
        Position = Vector3.Zero;
    }
}
