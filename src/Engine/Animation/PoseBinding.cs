using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The nodes that an animator's clips move, and the pose that is being put together for them.</summary>
sealed class PoseBinding(Transform root, IReadOnlyList<AnimatorLayer> layers)
{
    readonly Dictionary<string, int> byName = [];
    readonly Dictionary<AnimationClip, int[]> clips = [];
    Node[] nodes = [];
    float layerWeight;
    uint layerBit;

    /// <summary>A node by its path, or by its name alone wherever it hangs.</summary>
    public static Transform? Find(Transform root, string name) => root.Find(name) ?? (name.Contains('/') ? null : root.FindBelow(name));

    public void Begin()
    {
        foreach (ref var node in nodes.AsSpan()) node.Pose = node.Rest;
    }

    public void BeginLayer(int index, float weight)
    {
        layerWeight = weight;
        layerBit = 1u << index;
        foreach (ref var node in nodes.AsSpan()) (node.PositionShare, node.RotationShare, node.ScaleShare) = (0, 0, 0);
    }

    /// <summary>Mixes a clip into the layer. Parts that it has no keys for are left to others.</summary>
    public void Add(AnimationClip clip, float time, float weight)
    {
        var indices = Bind(clip);
        for (var i = 0; i < indices.Length; i++)
        {
            if (indices[i] < 0) continue;
            ref var node = ref nodes[indices[i]];
            if ((node.Layers & layerBit) == 0) continue;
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
        foreach (ref var node in nodes.AsSpan())
        {
            if (node.PositionShare > 0) node.Pose.Position = Vector3.Lerp(node.Pose.Position, node.Layer.Position, layerWeight * MathF.Min(1, node.PositionShare));
            if (node.RotationShare > 0) node.Pose.Rotation = Quaternion.Slerp(node.Pose.Rotation, node.Layer.Rotation, layerWeight * MathF.Min(1, node.RotationShare));
            if (node.ScaleShare > 0) node.Pose.Scale = Vector3.Lerp(node.Pose.Scale, node.Layer.Scale, layerWeight * MathF.Min(1, node.ScaleShare));
        }
    }

    /// <summary>Puts the nodes into the pose. Those that stand there already are left alone, with all that hangs on them.</summary>
    public void End()
    {
        foreach (ref var node in nodes.AsSpan())
        {
            var (transform, pose) = (node.Transform, node.Pose);
            if (!transform.IsAlive()) continue;
            if (transform.LocalPosition != pose.Position || transform.LocalRotation != pose.Rotation || transform.LocalScale != pose.Scale)
                transform.SetLocal(pose.Position, pose.Rotation, pose.Scale);
        }
    }

    /// <summary>Brings the nodes back to how they stood before.</summary>
    public void Release()
    {
        Begin();
        End();
    }

    /// <summary>Finds the nodes of a clip, once.</summary>
    public int[] Bind(AnimationClip clip)
    {
        if (clips.TryGetValue(clip, out var indices)) return indices;
        indices = new int[clip.Tracks.Count];
        for (var i = 0; i < indices.Length; i++) indices[i] = Bind(clip.Tracks[i].Node);
        return clips[clip] = indices;
    }

    /// <summary>From now on the node returns to how it stands now where nothing moves it. Its index, or -1.</summary>
    public int Bind(string name)
    {
        if (byName.TryGetValue(name, out var index)) return index;
        index = -1;
        if (Find(root, name) is { } transform)
        {
            index = Array.FindIndex(nodes, n => n.Transform == transform);
            if (index < 0)
            {
                index = nodes.Length;
                Array.Resize(ref nodes, index + 1);
                nodes[index] = new Node(transform, LayersOf(transform));
            }
        }
        return byName[name] = index;
    }

    /// <summary>Adds a weight to the sum so far and gives its part of the new sum.</summary>
    static float Share(ref float sum, float weight)
    {
        sum += weight;
        return weight / sum;
    }

    /// <summary>A bit for each layer whose mask leaves the node to it.</summary>
    uint LayersOf(Transform node)
    {
        var bits = 0u;
        for (var i = 0; i < layers.Count; i++)
            if (layers[i].Mask.Count == 0 || layers[i].Mask.Exists(m => Find(root, m) is { } top && node.IsBelow(top))) bits |= 1u << i;
        return bits;
    }

    struct NodePose
    {
        public Vector3 Position;
        public Quaternion Rotation;
        public Vector3 Scale;
    }

    struct Node
    {
        public readonly Transform Transform;
        /// <summary>How it stood when it was bound; what no clip moves returns there.</summary>
        public readonly NodePose Rest;
        public readonly uint Layers;
        public NodePose Pose, Layer;
        public float PositionShare, RotationShare, ScaleShare;

        public Node(Transform transform, uint layers)
        {
            (Transform, Layers) = (transform, layers);
            Rest = new NodePose { Position = transform.LocalPosition, Rotation = transform.LocalRotation, Scale = transform.LocalScale };
            Pose = Layer = Rest;
        }
    }
}
