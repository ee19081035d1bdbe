using System.Numerics;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Skills;

/// <summary>Where a skill is thrown: a direction, an origin in the world and a speed in metres a second. Type 0 means no aim.</summary>
[WireFormat(typeof(NetworkWriterExtensions), typeof(NetworkReaderExtensions))]
public readonly record struct SkillConjureAimData(int m_Type, Vector3 m_SendDirection, Vector3 m_SendPosition, float m_SendSpeed)
{
    public SkillConjureAimData(
        int type, float directionX, float directionY, float directionZ, float positionX, float positionY, float positionZ, float speed)
        : this(type, new Vector3(directionX, directionY, directionZ), new Vector3(positionX, positionY, positionZ), speed)
    {
    }
}
