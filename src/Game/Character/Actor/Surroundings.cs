/*
 * Watches the world around one character and reports what it finds as events and server commands.
 * Update runs two checks: footsteps once a second for the local player, and downed teammates on
 * each call for a real player. _CheckPlayerInRoomCor is a separate endless routine that the caller
 * has to start. CheckFireAudio is static and is called for each shot, whoever fired it. The sums
 * for map sectors, loudness and walls are left to SurroundingsRules.
 */
using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

/// <summary>
/// What a character finds around itself: whose steps its player hears, whether it is indoors, and who lies there to be rescued.
/// </summary>
public sealed class Surroundings(CharacterActor actor)
{
    /// <summary>Rows of <c>BattleConfig</c>.</summary>
    const int FootstepBandsRow = 43;
    const int GunfireBandsRow = 44;
    /// <summary>
    /// Holds two distances, in this order: how far to look up for a roof, and how far to look to
    /// each side for a wall.
    /// </summary>
    const int IndoorsRow = 59;

    const float FootstepCheckSeconds = 1;
    const float RoomCheckSeconds = 0.5f;
    const float FarthestRescueMetres = 100;
    const int SilencerBagType = 312;

    /// <summary>
    /// Where each character stood when he last counted as having moved, by net id.
    /// </summary>
    readonly Dictionary<uint, Vector3> _OldPlayerPositionDic = [];
    /// <summary>
    /// Listeners get this very dictionary, and the next check clears it, so one that keeps the tips
    /// must copy them.
    /// </summary>
    readonly Dictionary<int, MapAlphaType> m_FootShowDic = [];
    float _CheckFootTipsTime = FootstepCheckSeconds;

    Transform Transform => actor.Transform;

    /// <summary>Shows somebody's shot on the corner map.</summary>
    public static void CheckFireAudio(uint shooterId)
    {
        var shooter = CharacterManager.GetCharacterClient(shooterId);
        // Concealment comes before the distance test, so such a shot sends no event at all.
        if (shooter is { CharData.IsInConcealState: true })
        {
            if (AppConst.DebugModelBoo) Log.log($"测试LOG：角色ID：{shooterId}，携带了隐蔽技能，不在地图显示位置");
            return;
        }

        var tips = new Dictionary<int, MapAlphaType>();
        var kind = MapAudioType.FIRE;
        // Without a shooter's audio component or a local character no distance can be judged, and
        // the event goes out with empty tips as FIRE.
        if (shooter?.Actor.audioPlayCacheCom != null && CharacterManager.GetLocalCharacter() is { } local)
        {
            if (shooter == local) return;
            var bands = BattleConfigUtils.GetBattleConfigInt(GunfireBandsRow);
            // With bands of 10, 20 and 30 metres, a shot 25 metres due west enters sector 3 as
            // LOW; at 30 metres AddTip gives false and nothing is sent.
            if (!SurroundingsRules.AddTip(tips, local.Transform.Position, shooter.Transform.Position, bands)) return;
            if (HasSilencer(shooter.Actor)) kind = MapAudioType.SILENCE;
        }
        EventCenter.fire(Events.MSG_UPDATE_MAP_AUDIO_TIPS, tips, kind);
    }

    /// <summary>
    /// A missing weapon manager, slot or item makes the left side null, which equals no type, so
    /// the answer is false.
    /// </summary>
    static bool HasSilencer(CharacterActor shooter) => shooter.m_WeaponsManger?.m_ItemParts.GetCurWeaponSlot(WeaponPartType.Muzzle)?.BagItem?.Type == SilencerBagType;

    /// <summary>Each frame, for who is simulated here.</summary>
    public void Update()
    {
        if (actor.IsLocalPlayer) _CheckFootAudioUpdate();
        if (actor.IsRealPlayer) TeamHandler();
    }

    void _CheckFootAudioUpdate()
    {
        if (!MatchRules.HasLanded(actor.Core)) return;
        // The time runs only after landing, so the first check comes a full interval later.
        _CheckFootTipsTime -= Time.Delta;
        if (_CheckFootTipsTime > 0) return;
        _CheckFootTipsTime = FootstepCheckSeconds;
        CoroutineMgr.instance.StartCoroutine(_CheckFootAudioMapTips());
    }

    IEnumerator _CheckFootAudioMapTips()
    {
        if (CharacterManager.GetVisibleCharactersClient() is not { } characters) yield break;
        m_FootShowDic.Clear();
        var bands = BattleConfigUtils.GetBattleConfigInt(FootstepBandsRow);
        foreach (var other in characters.Values)
            if (other.IsAlive() && CanBeHeard(other.Actor)) ShowStep(other, bands);
        yield return null;
        // Sent even when nobody moved, so listeners also learn that the steps have ended.
        EventCenter.fire(Events.MSG_UPDATE_MAP_AUDIO_TIPS, m_FootShowDic, MapAudioType.FOOT);
    }

    bool CanBeHeard(CharacterActor other) =>
        other != actor && !other.IsLocalPlayer && other.Server_PoseState != eActorState.Prone && !CharacterManager.CheckPlayerInTeam(other.NetId);

    void ShowStep(CharacterNetCore other, List<int> bands)
    {
        var place = other.Transform.Position;
        // Somebody seen for the first time has no old place and counts as moving. The place is
        // stored even if he is too far away to hear.
        if (_OldPlayerPositionDic.TryGetValue(other.NetId, out var before) && Maths.Approximately(before, place)) return;
        _OldPlayerPositionDic[other.NetId] = place;
        SurroundingsRules.AddTip(m_FootShowDic, Transform.Position, place, bands);
    }

    /// <summary>Tells the server again and again whether he is indoors.</summary>
    public IEnumerator _CheckPlayerInRoomCor()
    {
        // With fewer than two values the routine ends here, and the server is never told.
        if (BattleConfigUtils.GetBattleConfigFloat(IndoorsRow) is not [var openSky, var openSide, ..]) yield break;
        // Bots that begin together do not cast their rays in the same frame.
        yield return Wait.Seconds(Randoms.Range(0, RoomCheckSeconds));
        var pause = Wait.Seconds(RoomCheckSeconds);
        while (true)
        {
            yield return pause;
            // Authority is asked anew each round, so the routine outlasts a time without it.
            if (actor.HasAuthority) actor.Core.ItemNetComp.Cmd_SwitchInRoomState(_CheckInRoom(openSky, openSide));
        }
    }

    bool _CheckInRoom(float openSky, float openSide)
    {
        // A ray that meets nothing gives the farthest distance. With an openSide of 10, walls at
        // 2, 3 and 4 and one open side sum to 19; less the farthest that is 9, which passes. A
        // second open side in place of the 4 makes it 15, which fails.
        var toRoof = MeasureToObject(Transform.Up, openSky, LayerHelper.GetDefaultMask());
        ReadOnlySpan<float> toWalls = [ToWall(Transform.Forward), ToWall(-Transform.Forward), ToWall(Transform.Right), ToWall(-Transform.Right)];
        return SurroundingsRules.IsIndoors(toRoof, toWalls, openSky, openSide);

        float ToWall(Vector3 direction) => MeasureToObject(direction, openSide, LayerHelper.GetEnviromentLayerMask());
    }

    /// <summary>The distance to the origin of what a ray meets, not to where it meets it.</summary>
    float MeasureToObject(Vector3 direction, float farthest, int layers) =>
        Physics.Raycast(Transform.Position, direction, out var hit, farthest, layers)
            ? Vector3.Distance(Transform.Position, hit.Collider.Transform.Position)
            : farthest;

    /// <summary>Shows the rescue prompt while a downed teammate is in reach.</summary>
    void TeamHandler()
    {
        // Somebody who is down or already rescuing gets no prompt, and RescueUId keeps its value.
        if (IsInState(actor, EStateType.FallDown) || actor.AgentState == AgentState.Rescue)
        {
            actor.Core.TellPlayer(Events.MSG_RESCUE_SHOW, false);
            return;
        }
        if (CharacterManager.GetLocalTeamModel() is not { } team) return;

        // Zero stands for nobody. Starting from it on each pass drops a mate who has left reach or
        // stood up.
        actor.RescueUId = 0;
        var nearest = FarthestRescueMetres;
        foreach (var (netId, _) in team.TeamData)
        {
            var mate = team.GetTeamCharacter(netId);
            if (!mate.IsAlive() || !WaitsForRescue(mate.Actor)) continue;
            var metres = Vector3.Distance(mate.Transform.Position, Transform.Position);
            // Without a rescue config the comparison with null is false, so the negated form skips
            // that mate; a plain > would let him through.
            if (metres >= nearest || !(metres <= mate.CharData.GetCurRescueCfg()?.RescueDistance)) continue;
            nearest = metres;
            actor.RescueUId = mate.NetId;
        }
        actor.Core.TellPlayer(Events.MSG_RESCUE_SHOW, actor.RescueUId != 0);
    }

    /// <summary>Nobody can help where somebody else does already.</summary>
    static bool WaitsForRescue(CharacterActor mate) =>
        mate.Core.StateComp.CheckCurSubState(ESubStateType.Weak) && !mate.IsLocalPlayer && mate.Server_PoseState != eActorState.Swimming;

    static bool IsInState(CharacterActor who, EStateType state) => who.Core.StateComp.CheckCurState(state);
}
