/*
 * Shows the box on a client, from its appearance to its break. onClientInit enters it in a shared
 * set and requests a pooled model, and OnModelShown adds the standing effect once that model is
 * there. When the server announces the break, the model and effect go back, the collider is
 * switched off and the goods are sent flying.
 */
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.Social;
using Tavrin.View;

namespace Tavrin.World;

// Its model, its glow and the show of its break.
public sealed partial class SceneBox
{
    const int ShatterMilliseconds = 5000;

    PooledModel? boxShowObj;
    SceneObject? boxShowVFX;

    /// <summary>
    /// The set is static and would carry boxes over a reset if it were not emptied here.
    /// </summary>
    static SceneBox() => Statics.OnReset(ClientSceneBoxCacheList.Clear);

    /// <summary>Client: all boxes that it knows.</summary>
    public static HashSet<SceneBox> ClientSceneBoxCacheList { get; } = [];

    /// <summary>Client: null while the model loads, and once it is broken.</summary>
    public Renderer? ModelRenderer => boxShowObj?.Shown?.GetInChildren<Renderer>();

    public override void onClientInit()
    {
        ClientSceneBoxCacheList.Add(this);
        // A client that meets an already broken box gets no model. boxShowObj then stays null,
        // which the other methods allow for.
        if (curHp < 1) return;
        boxShowObj = new PooledModel(Transform, OnModelShown) { Url = Row.BoxModel };
        boxShowObj.Show();
    }

    public override void onClientClear()
    {
        ClientSceneBoxCacheList.Remove(this);
        ReturnModel();
    }

    void OnModelShown(SceneObject model)
    {
        SeeThroughBoxes.Dress(model.GetInChildren<Renderer>());
        boxShowVFX = BattleResManager.PlayVFXManual(Row.BoxShowVFX);
        boxShowVFX?.Transform.SetParent(Transform);
        // Set after the parent, so that the pose counts from the box: at its origin, pitched by
        // −90 degrees.
        boxShowVFX?.Transform.SetLocal(Vector3.Zero, Maths.Euler(-90, 0, 0), Vector3.One);
    }

    /// <summary>
    /// Runs at the break and again when the box is cleared. Setting boxShowVFX to null keeps the
    /// effect from being recycled twice.
    /// </summary>
    void ReturnModel()
    {
        boxShowObj?.Return();
        if (boxShowVFX.IsAlive()) BattleResManager.RecyleVFXManual(Row.BoxShowVFX, boxShowVFX);
        boxShowVFX = null;
    }

    [ClientCall]
    void OnRpc_TakeDamageAudio() => AudioMgr.instance?.PlayAudioByVesk(AudioConst.HitBox, Transform.Position);

    [ClientCall]
    void OnRpc_TreasureBingo(BoxData[] datas)
    {
        AudioMgr.instance?.PlayAudioByVesk(AudioConst.BoxBoom, Transform.Position);
        BattleEffectManager.PlayBattleEffect(Row.BoxShatterVFX, Transform.Position, ShatterMilliseconds);
        boxCollider.Enabled = false;
        ReturnModel();
        foreach (var data in datas) CommonTool.AddMotionParabola(data, callBack: null, flag: true);
    }

    /// <summary>
    /// The ids are joined with a bar after each one, the last included: 5 and 7 become "5|7|".
    /// </summary>
    [TargetCall]
    void OnTargetDotOpenBox(int[] goodsIds) =>
        MatchReport.Send(eDotEvent.OpenBox, ("boxId", itemId), ("goodsIds", string.Concat(goodsIds.Select(static id => $"{id}|"))));
}
