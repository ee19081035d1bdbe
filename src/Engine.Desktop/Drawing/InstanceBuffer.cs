namespace Tavrin.Engine.Desktop;

/// <summary>All copies that one camera draws. Filled first, sent once, then read by every draw call.</summary>
sealed unsafe class InstanceBuffer
{
    readonly uint buffer = Gl.NewBuffer();
    Instance[] instances = new Instance[1024];

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <summary>Room for more copies, to be filled at once.</summary>
    public Span<Instance> Add(int count)
    {
        if (Count + count > instances.Length) Array.Resize(ref instances, Math.Max(Count + count, instances.Length * 2));
        Count += count;
        return instances.AsSpan(Count - count, count);
    }

    public void Upload()
    {
        Bind();
        fixed (Instance* start = instances) Gl.BufferData(Gl.ArrayBuffer, (nint)Count * sizeof(Instance), start, Gl.StreamDraw);
    }

    public void Bind() => Gl.BindBuffer(Gl.ArrayBuffer, buffer);
}
