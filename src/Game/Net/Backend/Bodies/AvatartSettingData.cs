/*
 * Describes one outfit; Index is its slot in a CreatePlayerMessage.
 */
namespace Tavrin.Net;

/// <summary>One outfit.</summary>
public sealed class AvatartSettingData
{
    public int Index;
    public List<int>? EquipID;
    public int Status;
    public List<AvatartLockInfo>? Info;
}
