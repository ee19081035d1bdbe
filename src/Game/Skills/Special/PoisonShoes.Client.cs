/*
 * Shows the shoes' flight, landing and spreading on a client, with a watch and a timer of its own.
 * C_Update finds the hand object, moves the entity to it on each call, and passes once through the
 * landing and once through the spreading. Effects and sounds come from the row's arrays, and an
 * empty effect array shows nothing.
 */
using Tavrin.Engine;

namespace Tavrin.Skills;

public sealed partial class PoisonShoes
{
    /// <summary>A first whiff comes with the landing, before the poison spreads.</summary>
    const int WhiffMilliseconds = 5000;

    SkillHandSyncComp? C_hand;
    LandingWatch C_watch;
    /// <summary>Milliseconds since the landing.</summary>
    float C_timer;
    bool C_isLand, C_isDiffuse;

    SkillEntitySyncComp C_SyncComp => Dancer.syncComp!;

    public override void C_Update(float milliseconds)
    {
        C_hand ??= SkillHandSyncComp.Find(C_SyncComp.EntityData.m_HandObjNetID);
        // The watch does not run until the parent id is 0, so time before that counts neither as
        // flight nor as rest.
        if (!C_hand.IsAlive() || C_hand.m_ParentNetID != 0) return;
        // Only the shoes' way travels; the entity, on which the effects hang, follows them.
        Dancer.MoveSkillEntity(C_hand.Transform.Position);
        if (!C_isLand)
        {
            C_isLand = C_watch.HasLanded(C_hand.Transform.Position, milliseconds, out _);
            if (C_isLand) ShowLanding();
            return;
        }
        // The update that finds the landing has returned above, so even a DiffuseDelayTime of 0
        // spreads one update later.
        C_timer += milliseconds;
        if (C_isDiffuse || C_timer < skillCfg.DiffuseDelayTime) return;
        C_isDiffuse = true;
        ShowFirst(skillCfg.DiffuseEffect, skillCfg.DiffuseSound, skillCfg.DiffuseSoundID);
    }

    void ShowLanding()
    {
        ShowFirst(skillCfg.HitEffect, skillCfg.HitSound, skillCfg.HitSoundID);
        if (skillCfg.DiffuseEffect is [var stench, ..]) C_SyncComp.ClientPlayEffect(stench, WhiffMilliseconds);
    }

    void ShowFirst(string[] effects, string[] sounds, int[] soundIds)
    {
        if (effects is [var effect, ..]) C_SyncComp.ClientPlayEffect(effect, skillCfg.ActiveTime);
        if (sounds is [var sound, ..] && soundIds is [var settingId, ..]) C_SyncComp.playAudio(sound, settingId);
    }
}
