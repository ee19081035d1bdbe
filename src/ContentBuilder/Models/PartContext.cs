using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Models;

/// <summary>What a part takes over from the groups and models around it.</summary>
sealed record PartContext(
    Matrix4x4 Place, Recoloring Colors, TextNode? Color = null, TextNode? Bone = null, bool IsMirrored = false, TextNode? Solid = null, EGrain Grain = EGrain.None);
