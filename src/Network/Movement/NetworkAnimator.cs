using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// Keeps an animator the same on all sides. The server drives it, or the client that owns the object does; each side has
/// its own switch for that. Bools, numbers, states and layer weights arrive for certain, floats often.
/// </summary>
public sealed partial class NetworkAnimator : NetworkComponent
{
    /// <summary>Weights travel when they have changed by more.</summary>
    const float WeightStep = 0.02f;

    /// <summary>How long an observer blends over to a state that its own animator has not reached.</summary>
    const float FadeTime = 0.1f;

    static readonly NetworkWriter changes = new();

    /// <summary>Without one, the first below the object.</summary>
    public Animator? Animator;

    /// <summary>On the server: the owner's animation is taken. On the owner's client: it drives the animator.</summary>
    public bool ClientAuthority;

    AnimatorController? controller;
    float[] values = [];
    bool[] isMoving = [];
    float[] targets = [];
    (int State, float Time, float Weight)[] layers = [];
    /// <summary>The hashes of each layer's states. A state travels as its place there.</summary>
    int[][] states = [];
    MovementFilter filter;
    float followed = MovementClock.Interval;
    bool wasFollowing;
    /// <summary>On the server: the owner who has fallen silent.</summary>
    Connection? unheard;

    /// <summary>Sets a trigger here. The other sides hear of the state to which it leads; with the trigger, they would enter that twice.</summary>
    public void SetTrigger(string name)
    {
        if (FindAnimator()) Animator!.SetTrigger(name);
    }

    /// <summary>Sends everything again: after another avatar was built around the animator, for one.</summary>
    public void Resend()
    {
        if (!FindAnimator()) return;
        if (IsServer)
        {
            MarkChanged();
            return;
        }
        WriteAllAnew();
        SendChanges();
    }

    protected internal override void WriteState(NetworkWriter writer, bool full)
    {
        if (!FindAnimator()) return;
        changes.Clear();
        WriteEverything();
        writer.WriteBytes(changes.Written);
    }

    protected internal override void ReadState(NetworkReader reader, bool full) => Apply(reader);

    protected override void OnFrame()
    {
        // While this client hears nothing, those whom others move stand still, and do not run on the spot.
        if (!IsServer && Animator.IsAlive()) Animator.Speed = !IsDriving && NetworkClient.Connection is { IsSilent: true } ? 0 : 1;
        if (followed >= MovementClock.Interval || IsDriving || !FindAnimator()) return;
        var part = Maths.Clamp01(Time.Delta / (MovementClock.Interval - followed));
        followed += Time.Delta;
        var parameters = Animator!.Parameters;
        for (var i = 0; i < parameters.Count; i++)
        {
            var (hash, target) = (parameters[i].Hash, targets[i]);
            if (parameters[i].Type == EParameterType.Float) Animator.SetFloat(hash, Maths.Lerp(Animator.GetFloat(hash), target, part));
        }
    }

    /// <summary>What the others know is what somebody else has said, or the server's own animator.</summary>
    protected internal override void OnAuthorityStart() => Resend();

    protected override void OnLateFrame()
    {
        if ((!IsServer && !IsDriving) || !FindAnimator()) return;
        changes.Clear();
        if (!IsFollowing)
        {
            if (wasFollowing) WriteAllAnew();
            else CollectChanges();
            // Who stands has no speed left: apart, they would make him take one more step.
            if (changes.Length > 0) WriteChangedFloats();
        }
        wasFollowing = IsFollowing;
        if (IsServer) AskWhoIsBack();
        if (MovementClock.IsDue) SendFloats();
        if (changes.Length > 0) SendChanges();
    }

    internal override void ReadMovement(NetworkReader reader)
    {
        var number = reader.ReadByte();
        if (!IsRunning || (IsServer ? !ClientAuthority : IsDriving) || !filter.Accepts(number, Owner) || !FindAnimator()) return;
        while (reader.Remaining > 0)
        {
            var index = reader.ReadByte();
            var value = (float)BitConverter.UInt16BitsToHalf(reader.ReadUInt16());
            if (!float.IsFinite(value) || index >= targets.Length || Animator!.Parameters[index].Type is var type && type == EParameterType.Trigger) continue;
            targets[index] = value;
            if (IsServer || type != EParameterType.Float) Animator.SetFloat(Animator.Parameters[index].Hash, value);
        }
        if (!IsServer) followed = 0;
    }

    /// <summary>This client moves the animator, and hears nothing about it.</summary>
    bool IsDriving => !IsServer && HasAuthority && ClientAuthority;

    /// <summary>On the server: a client moves the animator. Its own may stand elsewhere, since it has other clips, and tells nobody.</summary>
    bool IsFollowing => IsServer && ClientAuthority && Owner is { IsSilent: false };

    /// <summary>While an owner was silent, the server has told the others something else. He himself would only tell what changes.</summary>
    void AskWhoIsBack()
    {
        if (wasFollowing && unheard != null && unheard == Owner) Target_TellAll(unheard);
        unheard = wasFollowing ? null : Owner;
    }

    [TargetCall]
    void OnTarget_TellAll() => Resend();

    [Command]
    void OnCmd_Animate(byte[]? record)
    {
        if (!ClientAuthority || record == null) return;
        Apply(new NetworkReader(record));
        Rpc_Animate(record);
    }

    [ClientCall]
    void OnRpc_Animate(byte[]? record)
    {
        if (!IsServer && !IsDriving && record != null) Apply(new NetworkReader(record));
    }

    void SendChanges()
    {
        if (IsServer) Rpc_Animate(changes.Written.ToArray());
        else Cmd_Animate(changes.Written.ToArray());
    }

    /// <summary>Finds the animator, and begins anew when it has got another controller.</summary>
    bool FindAnimator()
    {
        if (!Animator.IsAlive()) Animator = SceneObject.GetInChildren<Animator>(hidden: true);
        if (Animator?.Controller == null) return false;
        if (controller == Animator.Controller) return true;
        controller = Animator.Controller;
        values = [.. controller.Parameters.Select(static p => p.Start)];
        targets = [.. values];
        isMoving = new bool[values.Length];
        layers = new (int, float, float)[controller.Layers.Count];
        states = new int[layers.Length][];
        for (var i = 0; i < layers.Length; i++)
        {
            layers[i] = (Animator.CurrentState(i).FullHash, 0, Animator.GetLayerWeight(i));
            states[i] = [.. Animator.StateHashes(i)];
        }
        return true;
    }

    /// <summary>
    /// Floats that change are sent as a movement; one that has come to rest joins what arrives for certain. That comes late over a line that
    /// was cut, so all parameters are movements then: his legs run with the first place of his that gets through.
    /// </summary>
    void SendFloats()
    {
        var isCatchingUp = IsServer ? NetworkServer.IsSomebodyCatchingUp && Identity.Receivers.Any(static receiver => receiver.IsCatchingUp) : NetworkClient.Connection is { MayMissNews: true };
        NetworkWriter? writer = null;
        for (var i = 0; i < values.Length; i++)
        {
            var type = controller!.Parameters[i].Type;
            var wasMoving = isMoving[i];
            if (type == EParameterType.Trigger || (type != EParameterType.Float && !isCatchingUp && !wasMoving)) continue;
            var value = Animator!.GetFloat(controller.Parameters[i].Hash);
            isMoving[i] = isCatchingUp || (type == EParameterType.Float && value != values[i]);
            values[i] = value;
            if (wasMoving && !isMoving[i]) WriteParameter(i, value);
            if (!isMoving[i]) continue;
            if (writer == null) (writer = BeginMovement()).WriteByte(MovementClock.Number);
            writer.WriteByte((byte)i);
            writer.WriteUInt16(BitConverter.HalfToUInt16Bits((Half)value));
        }
        if (writer == null) return;
        if (IsServer) SendMovementToObservers(ClientAuthority ? Owner : null);
        else SendMovementToServer();
    }
}
