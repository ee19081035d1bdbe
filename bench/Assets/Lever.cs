/*
 * Carries one flag, which the copying benchmark sets on the parts it builds.
 */
using Tavrin.Engine;

namespace Tavrin.Bench;

public sealed class Lever : Component
{
    public bool IsOn;
}
