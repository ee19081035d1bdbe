using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>A character's steps, reloads, swings and voice on a client, most of them read from its animator. They end with the character.</summary>
public sealed partial class AudioMono
{
    readonly Subscriptions listeners = new();
    CharacterActor m_Actor = null!;

    public void Init(CharacterActor actor)
    {
        m_Actor = actor;
        m_AudioTriggerDic = AudioMgr.instance?.GetAudioTriggerDic();
    }

    public void ClientAddEventListener()
    {
        listeners.Clear();
        listeners.Add(Events.CLIENT_AUDIO_TRIGGER_EVENT, OnTrigger);
        listeners.Add(Events.AUDIO_RESULT_AUDIO_TRIGGER, CheerVictory);
        listeners.Add(Events.ON_CLIENT_PLAYER_DIT, OnPlayerDied);
    }

    public void ClientRemoveEventListener() => listeners.Clear();

    public void Update()
    {
        if (!m_Actor.IsAlive() || !m_Actor.m_Animator.IsAlive() || m_Actor.audioPlayCacheCom == null) return;
        var animator = m_Actor.m_Animator;
        if (!m_Actor.Died)
        {
            UpdateVoice();
            UpdateSteps(animator);
            var upperState = animator.CurrentState(AnimHelper.UpperLayer);
            UpdateUpperLayer(HashOf(upperState, animator));
            UpdateSwings(upperState);
        }
        else
        {
            ForgetBegun();
        }
        UpdateSwordChop(animator.CurrentState(AnimHelper.OverrideLayer).FullHash);
    }

    public void PlaySuperJumpAudio() => m_Actor.PlaySound(AudioConst.SuperJump);

    public void Destroy()
    {
        ForgetBegun();
        // The ears outlive the character.
        if (isDeafened) EndDeafness();
    }

    /// <summary>The dead neither land nor finish a reload, and nor do they in their next life.</summary>
    void ForgetBegun()
    {
        if (isBoltDue) TimerManager.instance.ClearTimer(PlayBolt);
        isBoltDue = m_IsJumpBoo = m_OutClipBoo = false;
    }
}
