using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Home;

/// <summary>Asks for the hints on death boxes, banana trees and oil drums when one comes into sight, and on the skill when it is ready.</summary>
public sealed class GuidanceResMgr
{
    const int PassFrames = 2;
    const float NearestMetres = 8, FarthestBoxMetres = 40, FarthestDrumMetres = 40, FarthestTreeMetres = 60;
    /// <summary>The point that must be in sight, above a thing's foot.</summary>
    const float BoxSightMetres = 0.2f, DrumSightMetres = 0.6f, TreeSightMetres = 3;

    readonly Subscriptions listeners = new();
    readonly CharacterActor m_Owner;
    /// <summary>A kind leaves when its hint has started.</summary>
    readonly Dictionary<EntityType, List<NetworkIdentity>> m_GuidanceResDic = new()
    {
        [EntityType.KilledBox] = [],
        [EntityType.BananaTree] = [],
        [EntityType.OilDrum] = [],
    };
    bool activeSkill;

    public GuidanceResMgr(CharacterActor actor)
    {
        m_Owner = actor;
        listeners.Add(() => TimerManager.instance.FrameLoop(PassFrames, Update, coverBefore: true), () => TimerManager.instance.ClearTimer(Update));
        listeners.Add(Events.CLIENT_ADD_ENTITY, OnClientEntityChanged);
        listeners.Add(Events.MSG_GUIDE_START_INDEX_RESULT, OnGuideCallBack);
    }

    public static EntityType GetEntityType(GuideType guideType) => guideType switch
    {
        GuideType.KilledBox => EntityType.KilledBox,
        GuideType.BananaTree => EntityType.BananaTree,
        GuideType.OilDrum => EntityType.OilDrum,
        _ => EntityType.Count,
    };

    public static GuideType GetGuideType(EntityType entityType) => entityType switch
    {
        EntityType.BananaTree => GuideType.BananaTree,
        EntityType.OilDrum => GuideType.OilDrum,
        _ => GuideType.KilledBox,
    };

    public void Dispose()
    {
        listeners.Clear();
        m_GuidanceResDic.Clear();
    }

    public void Update()
    {
        for (var type = EntityType.KilledBox; type < EntityType.Count; type++)
        {
            if (!m_GuidanceResDic.TryGetValue(type, out var things)) continue;
            for (var i = things.Count - 1; i >= 0; i--)
            {
                if (GuideTrigger(type, things[i])) break;
            }
        }
        if (!activeSkill && m_Owner.Core.StateComp.CheckCurState(EStateType.Alive)) CheckActiveSkillState();
    }

    /// <summary>Asks for the hint on a thing, if it is in range and in sight. The manager may still refuse.</summary>
    public bool GuideTrigger(EntityType type, NetworkIdentity identity)
    {
        if (!identity.IsAlive() || m_Owner.playerController?.m_FpCamera is not { } camera || !IsNear(type, m_Owner, identity)) return false;
        var sightHeight = type switch
        {
            EntityType.OilDrum => DrumSightMetres,
            EntityType.BananaTree => TreeSightMetres,
            _ => BoxSightMetres,
        };
        if (!CommonTool.InSight(camera.Transform, identity.Transform, Vector3.UnitY * sightHeight)) return false;
        EventCenter.fire(Events.MSG_GUIDE_START_INDEX_WITHID, GetGuideType(type), identity.NetId);
        return true;
    }

    /// <summary>Whether the player is at the distance from which he can follow a thing's hint.</summary>
    public static bool IsNear(EntityType type, CharacterActor player, NetworkIdentity thing)
    {
        var metres = Vector3.Distance(player.Transform.Position, thing.Transform.Position);
        return type switch
        {
            EntityType.OilDrum => metres is >= NearestMetres and <= FarthestDrumMetres && player.m_WeaponsManger?.CurWeaponType == CurWeaponType.Gun,
            EntityType.BananaTree => metres is >= NearestMetres and <= FarthestTreeMetres,
            EntityType.KilledBox => metres <= FarthestBoxMetres,
            _ => false,
        };
    }

    public void CheckActiveSkillState()
    {
        if (m_Owner.Skill is { IsUsableNow: true }) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.ActiveSkill);
    }

    public void OnClientEntityChanged(EntityType type, NetworkIdentity entity, bool add)
    {
        if (!m_GuidanceResDic.TryGetValue(type, out var things)) return;
        if (add) things.Add(entity);
        else things.Remove(entity);
    }

    public void OnGuideCallBack(GuideType type, bool success)
    {
        if (!success) return;
        m_GuidanceResDic.Remove(GetEntityType(type));
        activeSkill |= type == GuideType.ActiveSkill;
    }
}
