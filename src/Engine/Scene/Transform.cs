using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tavrin.Engine;

/// <summary>
/// Place, turn and size of a scene object, relative to its parent. World values are worked out when they are
/// asked for and kept until this transform or one above it changes.
/// </summary>
public partial class Transform : Component
{
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;

    Matrix4x4 localToWorld = Matrix4x4.Identity;
    Quaternion rotation = Quaternion.Identity;
    bool isStale = true;
    List<Action>? moved;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set { localPosition = value; MarkMoved(); }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set { localRotation = Maths.Normalize(value); MarkMoved(); }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set { localScale = value; MarkMoved(); }
    }

    /// <summary>(pitch, yaw, roll) in degrees, read as 0 to 360.</summary>
    public Vector3 LocalEuler
    {
        get => Maths.ToEuler(localRotation);
        set => LocalRotation = Maths.Euler(value);
    }

    public Vector3 Position
    {
        get { Refresh(); return localToWorld.Translation; }
        set => LocalPosition = Parent is { } parent ? parent.InverseTransformPoint(value) : value;
    }

    public Quaternion Rotation
    {
        get { Refresh(); return rotation; }
        set => LocalRotation = Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    /// <summary>(pitch, yaw, roll) in the world, read as 0 to 360.</summary>
    public Vector3 Euler
    {
        get => Maths.ToEuler(Rotation);
        set => Rotation = Maths.Euler(value);
    }

    /// <summary>The size in the world. Below a turned parent of uneven size it is an approximation.</summary>
    public Vector3 WorldScale => Parent is { } parent ? parent.WorldScale * localScale : localScale;

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Maths.LookRotation(value);
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>From this transform's space to the world; translation in the fourth row.</summary>
    public ref readonly Matrix4x4 LocalToWorld
    {
        get { Refresh(); return ref localToWorld; }
    }

    public void SetPositionAndRotation(Vector3 position, Quaternion turn)
    {
        Rotation = turn;
        Position = position;
    }

    public void SetLocal(Vector3 position, Quaternion turn, Vector3 scale)
    {
        localPosition = position;
        localRotation = Maths.Normalize(turn);
        localScale = scale;
        MarkMoved();
    }

    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    /// <summary>From the world into this transform's space. An axis of size zero gives zero.</summary>
    public Vector3 InverseTransformPoint(Vector3 world)
    {
        if (Parent is { } parent) world = parent.InverseTransformPoint(world);
        return Maths.SafeDivide(Vector3.Transform(world - localPosition, Quaternion.Inverse(localRotation)), localScale);
    }

    /// <summary>Turns a direction into the world; its length stays.</summary>
    public Vector3 TransformDirection(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 InverseTransformDirection(Vector3 world) => Vector3.Transform(world, Quaternion.Inverse(Rotation));

    /// <summary>Turns about an axis of its own.</summary>
    public void Rotate(Vector3 axis, float degrees) => LocalRotation *= Maths.AngleAxis(degrees, axis);

    /// <summary>Turns about a line through the world.</summary>
    public void RotateAround(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Maths.AngleAxis(degrees, axis);
        SetPositionAndRotation(point + Vector3.Transform(Position - point, turn), turn * Rotation);
    }

    public void LookAt(Vector3 point) => LookAt(point, Vector3.UnitY);

    public void LookAt(Vector3 point, Vector3 up)
    {
        var way = point - Position;
        if (way.LengthSquared() > 1e-10f) Rotation = Maths.LookRotation(way, up);
    }

    /// <summary>
    /// Calls <paramref name="listener"/> when this transform or one above it changes. After a call there is no
    /// other until somebody has read a world value, so the listener notes the change and reads later.
    /// </summary>
    internal void OnMoved(Action listener) => (moved ??= []).Add(listener);

    internal void OffMoved(Action listener) => moved?.Remove(listener);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    protected internal void MarkMoved()
    {
        if (!isStale) MarkTreeMoved();
    }

    void MarkTreeMoved()
    {
        // Whatever lies below a stale transform is stale already.
        isStale = true;
        if (moved != null)
            foreach (var listener in moved) listener();
        for (var i = 0; i < children.Count; i++) children[i].MarkMoved();
    }

    void Refresh()
    {
        if (!isStale) return;
        localToWorld = Maths.Matrix(localPosition, localRotation, localScale);
        if (Parent is { } parent)
        {
            parent.Refresh();
            localToWorld *= parent.localToWorld;
            rotation = parent.rotation * localRotation;
        }
        else
        {
            rotation = localRotation;
        }
        isStale = false;
    }
}
