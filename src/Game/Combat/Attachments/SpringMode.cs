/*
 * SpringComp writes its swayed pose only in local mode.
 */
namespace Tavrin.Combat;

public enum SpringMode
{
    local = 0,
    world = 1,
}
