using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;
using Tavrin.Render;
using Batch = Tavrin.Render.InstancingSingleBatchingInfos;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Grass, flowers and pebbles: scattered like props, but only seen from nearby and in nobody's way.</summary>
static class GroundCover
{
    public static byte[] Build(TextNode? rules, Layout layout, Kit kit)
    {
        var copies = (rules?.Items ?? []).SelectMany(rule => new Spreading(rule, layout, kit).By(rule["crop"] != null ? "sow" : "scatter"));
        var batches = copies.GroupBy(static copy => copy.Entry.Text).Select(kind =>
        {
            var name = kind.First().Entry;
            var bounds = kit.Read(name).Mesh.Bounds;
            // A copy is a patch of several tufts, which must all touch the ground.
            Matrix4x4[] places = [.. kind.Select(copy => layout.OnSlope(copy.Pose).Matrix)];
            return new Dictionary<string, object?>
            {
                [nameof(Batch.sharedMeshPath)] = kit.PathOf(name),
                [nameof(Batch.sharedMeshObj)] = new AssetPath(kit.PathOf(name)),
                [nameof(Batch.matrixWholeArray)] = places,
                [nameof(Batch.boxBoundsList)] = Array.ConvertAll(places, place => bounds.Transform(place)),
                [nameof(Batch.castShadows)] = false,
            };
        });
        return new DataFormat().ToBytes(typeof(InstancingAllCfgInfo), new() { [nameof(InstancingAllCfgInfo.list)] = batches.ToArray() });
    }
}
