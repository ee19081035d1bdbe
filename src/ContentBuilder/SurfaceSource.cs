/*
 * Turns the text of a surface into the bytes of a PhysicsMaterial; a bounciness or friction that
 * the text leaves out stays as a new PhysicsMaterial has it.
 */
using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder;

/// <summary>Surfaces of colliders: how they bounce and rub.</summary>
static class SurfaceSource
{
    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly("bounciness", "friction");
        var surface = new PhysicsMaterial();
        if (text["bounciness"] is { } bounciness) surface.Bounciness = bounciness.Float();
        if (text["friction"] is { } friction) surface.Friction = friction.Float();
        return new SurfaceFormat().ToBytes(surface);
    }
}
