using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The nodes that an animator's clips move, and the pose that is being put together for them.</summary>
sealed class PoseBinding(Transform root)
{
    readonly List<Node> nodes = [];
    readonly Dictionary<string, int> byPath = [];
    readonly Dictionary<AnimationClip, int[]> clips = [];
    float layerWeight;
    List<string> mask = [];

    public void Begin()
    {
        foreach (var node in nodes) node.Pose = node.Rest;
    }

    public void BeginLayer(float weight, List<string> layerMask)
    {
        layerWeight = weight;
        mask = layerMask;
        foreach (var node in nodes) (node.PositionShare, node.RotationShare, node.ScaleShare) = (0, 0, 0);
    }

    /// <summary>Mixes a clip into the layer. Parts that it has no keys for are left to others.</summary>
    public void Add(AnimationClip clip, float time, float weight)
    {
        if (!clips.TryGetValue(clip, out var indices)) clips[clip] = indices = Bind(clip);
        for (var i = 0; i < indices.Length; i++)
        {
            if (indices[i] < 0) continue;
            var node = nodes[indices[i]];
            var track = clip.Tracks[i];
            if (!track.Position.IsEmpty)
                node.Layer.Position = Vector3.Lerp(node.Layer.Position, track.Position.At(time), Share(ref node.PositionShare, weight));
            if (!track.Rotation.IsEmpty)
                node.Layer.Rotation = Quaternion.Slerp(node.Layer.Rotation, track.Rotation.At(time), Share(ref node.RotationShare, weight));
            if (!track.Scale.IsEmpty)
                node.Layer.Scale = Vector3.Lerp(node.Layer.Scale, track.Scale.At(time), Share(ref node.ScaleShare, weight));
        }
    }

    public void EndLayer()
    {
        foreach (var node in nodes)
        {
            if (node.PositionShare + node.RotationShare + node.ScaleShare == 0 || !IsInMask(node.Path)) continue;
            node.Pose.Position = Vector3.Lerp(node.Pose.Position, node.Layer.Position, layerWeight * MathF.Min(1, node.PositionShare));
            node.Pose.Rotation = Quaternion.Slerp(node.Pose.Rotation, node.Layer.Rotation, layerWeight * MathF.Min(1, node.RotationShare));
            node.Pose.Scale = Vector3.Lerp(node.Pose.Scale, node.Layer.Scale, layerWeight * MathF.Min(1, node.ScaleShare));
        }
    }

    public void End()
    {
        foreach (var node in nodes)
            if (node.Transform.IsAlive()) node.Transform.SetLocal(node.Pose.Position, node.Pose.Rotation, node.Pose.Scale);
    }

    /// <summary>Brings the nodes back to how they stood before.</summary>
    public void Release()
    {
        Begin();
        End();
    }

    /// <summary>Adds a weight to the sum so far and gives its part of the new sum.</summary>
    static float Share(ref float sum, float weight)
    {
        sum += weight;
        return weight / sum;
    }

    bool IsInMask(string path)
    {
        if (mask.Count == 0) return true;
        foreach (var part in mask)
            if (path.StartsWith(part, StringComparison.Ordinal) && (path.Length == part.Length || path[part.Length] == '/')) return true;
        return false;
    }

    int[] Bind(AnimationClip clip) => clip.Tracks.Select(track =>
    {
        if (byPath.TryGetValue(track.Node, out var index)) return index;
        index = -1;
        if (root.Find(track.Node) is { } transform)
        {
            index = nodes.Count;
            var rest = new NodePose { Position = transform.LocalPosition, Rotation = transform.LocalRotation, Scale = transform.LocalScale };
            nodes.Add(new Node(track.Node, transform) { Rest = rest, Pose = rest, Layer = rest });
        }
        return byPath[track.Node] = index;
    }).ToArray();

    struct NodePose
    {
        public Vector3 Position;
        public Quaternion Rotation;
        public Vector3 Scale;
    }

    sealed class Node(string path, Transform transform)
    {
        public readonly string Path = path;
        public readonly Transform Transform = transform;
        /// <summary>How it stood when it was bound; what no clip moves returns there.</summary>
        public NodePose Rest;
        public NodePose Pose;
        public NodePose Layer;
        public float PositionShare, RotationShare, ScaleShare;
    }
}
