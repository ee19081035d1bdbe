using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Battle;

/// <summary>Shows a marker above a bot to its side in Team battle. People have a badge there, and in Survival a mark with their name.</summary>
public sealed class TeammateIdentity : CharacterNetCompoentBase
{
    const string MarkerPath = BATTLE_RES_NAME.TEAMMATE_IDENTITY;
    const float MarkerHeight = 2.4f, MarkerWidth = 0.3f;
    /// <summary>Canvas units.</summary>
    const float MostWidth = 58;

    readonly Subscriptions listeners = new();

    public SceneObject? objIdentityModel { get; private set; }

    public override void onClientAddListener() => listeners.Add(Events.CLIENT_RESPON_TEAMMODEL, InitTeammateIdentity);

    public override void onClientRemoveListener() => listeners.Clear();

    // The team's object may have come before this character.
    public override void onClientCreateOver() => EventCenter.fire(Events.CLIENT_REQUEST_TEAMMODEL);

    // Not at the destruction: by then the marker goes with the character that it hangs on.
    public override void onClientClear()
    {
        PoolHelper.RecylePrefabToPool(MarkerPath, objIdentityModel);
        objIdentityModel = null;
    }

    protected override void OnLateFrame()
    {
        if (objIdentityModel is not { Transform: var marker }) return;
        objIdentityModel.Active = !Core.Actor.Died;
        if (!objIdentityModel.Active || CameraHelper.GetCurrentCamera() is not { } camera) return;
        var depth = Vector3.Dot(marker.Position - camera.Transform.Position, camera.Transform.Forward);
        var width = MarkerWidth * Canvas.Size.Y / 2 / (MathF.Tan(camera.FieldOfView / 2 * Maths.ToRadians) * MathF.Max(depth, camera.Near));
        // A near mate's would cover whom one aims at.
        marker.LocalScale = new Vector3(MathF.Min(1, MostWidth / width));
    }

    void InitTeammateIdentity(TeamModel team)
    {
        if (MatchRules.IsTeamBattle && !IsLocalPlayer && team.IsTeammate(NetId) && Friends.NumberOf(NetId) == 0) CreateTeammateIdentity();
    }

    void CreateTeammateIdentity()
    {
        EngineLog.Info($"{NetId} {objIdentityModel}");
        if (objIdentityModel.IsAlive()) return;
        objIdentityModel = PoolHelper.LoadPrefabFromPool(MarkerPath, Transform);
        if (objIdentityModel == null)
        {
            Log.logError(MarkerPath + " is not exist asset");
            return;
        }
        objIdentityModel.Transform.LocalPosition = new Vector3(0, MarkerHeight, 0);
        objIdentityModel.Transform.LocalRotation = Quaternion.Identity;
    }
}
