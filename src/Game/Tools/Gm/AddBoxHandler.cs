/*
 * Unpacks a level and a place from one boxed tuple, whose types must match exactly, and creates an
 * unrotated box there.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.World;

namespace Tavrin.Tools;

/// <summary>Server: a treasure box of a level.</summary>
public sealed class AddBoxHandler : HandlerBase
{
    public override void Execute(object? data)
    {
        var (level, place) = ((BoxLevel, Vector3))data!;
        BoxCreator.CreateBox(RESOURCES_RES_NAME.COMMON_SCENE_BOX, level, place, rotation: Vector3.Zero);
    }
}
