using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Items;

/// <summary>
/// Emotes and skill gestures of a body: a clip goes into a slot of its animator, and starts once it and its effect are
/// loaded.
/// </summary>
public sealed class AvatarEmotes(AvatarChar avatar, SceneObject avatarRoot, Animator? avatarAnimtor, CharacterBone charBone)
{
    const string DisplayState = "Display";
    const string VoiceFolder = "Assets/GameAssets/Audio/AudioClips/language/";
    const int Male = 1;
    const float FadeSeconds = 0.15f;

    CallBack<SceneObject>? effectLoadCallback;
    /// <summary>That of the last emote that does not loop. It stays, and is called at the end of every play.</summary>
    Action? displayEndCallBack;
    string currentAnimation = "";
    /// <summary>In milliseconds.</summary>
    int currentAnimLength;
    bool actionLoadOver;
    bool vfxLoadOver;
    bool curAnimIsLoop;
    bool blendAnim;
    bool isPlayEndDue;
    SceneObject? displayVFX;
    string displayVFX_NAME = "";
    /// <summary>The emote that plays; 0 for another clip.</summary>
    int m_CurExpressionID;
    bool m_CurExpressionUIBoo;
    /// <summary>Counts the plays that were asked for. What arrives for an earlier one is dropped.</summary>
    int playRequest;

    /// <summary>Plays a row of <c>Expression_Action</c> or <c>Library_Action</c>.</summary>
    /// <param name="canIsUI">The body stands in a screen: its voice has no place.</param>
    public void Play(int id, Action? action, bool canIsUI, bool isLoop)
    {
        blendAnim = false;
        m_CurExpressionID = id;
        m_CurExpressionUIBoo = canIsUI;
        curAnimIsLoop = isLoop;
        var expression = Configs.Expression_Action.GetValueOrDefault(id);
        if ((expression?.ActRes ?? Configs.Library_Action.GetValueOrDefault(id)?.ActRes) is not { } clipName)
        {
            Log.logError($"配置表无该炫耀动作: {id}");
            return;
        }

        var effectPath = expression?.EffectsRes ?? "";
        if (clipName != currentAnimation || effectPath != displayVFX_NAME) DestroyEffect();
        if (avatar.UnderBattle) CancelPlayEnd();
        currentAnimation = clipName;
        if (!isLoop) displayEndCallBack = action;
        PlayWhenLoaded(clipName, effectPath);
    }

    /// <param name="async">The clip is content; otherwise it is built in, and starts at once and without a voice.</param>
    public void Play(string animationName, bool async)
    {
        m_CurExpressionID = 0;
        if (async)
        {
            PlayWhenLoaded(animationName, "");
        }
        else if (Assets.LoadBuiltIn<AnimationClip>("Common/Animations/temp/" + animationName) is { } clip)
        {
            playRequest++;
            PutIntoSlot(clip);
            StartState(avatar.UnderBattle ? DisplayState : "Hello", avatar.UnderBattle ? AnimHelper.OverrideLayer : 0);
        }
        else
        {
            Log.logError(animationName + "动画资源为空!");
        }
    }

    /// <param name="blend">Only the upper body plays it.</param>
    public void SkillPlay(string animationName, bool blend)
    {
        blendAnim = blend;
        m_CurExpressionID = 0;
        PlayWhenLoaded(animationName, "");
    }

    /// <summary>A skill's movement that is still loading does not begin any more.</summary>
    public void ForgetSkill()
    {
        if (blendAnim) playRequest++;
    }

    /// <summary>Ends an emote at once, also one that is still loading.</summary>
    public void Stop()
    {
        if (avatarAnimtor?.IsInState(DisplayState, AnimHelper.OverrideLayer) == true) avatarAnimtor.CrossFade("Empty", FadeSeconds, AnimHelper.OverrideLayer);
        displayVFX.SafeSetActive(false);
        CancelPlayEnd();
        if (!blendAnim) playRequest++;
    }

    public void SetIdleAnimatioin(string animationName) => ResHelper.LoadAnimationClipAsync(ClipPath(animationName), clip =>
    {
        if (clip != null) avatarAnimtor?.SetClip("Idle", clip);
    });

    /// <summary>Hears of each effect that an emote has loaded.</summary>
    public void SetVFXCallBack(CallBack<SceneObject>? callback) => effectLoadCallback = callback;

    static string ClipPath(string name) => $"Assets/GameAssets/Character/Animations/{name}.FBX";

    public void PlayWhenLoaded(string clipName, string effectPath)
    {
        if (!avatarRoot.IsAlive()) return;
        var request = ++playRequest;
        actionLoadOver = false;
        vfxLoadOver = effectPath == "" || displayVFX.IsAlive();
        if (!vfxLoadOver) ResHelper.LoadGameObjectAsync(effectPath, parent: null, effect => OnEffectLoaded(request, effectPath, effect));
        else if (effectPath != "") displayVFX.SafeSetActive(true);

        ResHelper.LoadAnimationClipAsync(ClipPath(clipName), clip =>
        {
            if (clip == null || request != playRequest) return;
            actionLoadOver = true;
            PutIntoSlot(clip);
            TryStart();
        });
    }

    void OnEffectLoaded(int request, string path, SceneObject? effect)
    {
        if (effect == null) return;
        if (request != playRequest)
        {
            effect.Destroy();
            return;
        }
        vfxLoadOver = true;
        displayVFX = effect;
        displayVFX_NAME = path;
        effect.SetParent(avatarRoot, keepLocal: true);
        effect.Active = true;
        TryStart();
        effectLoadCallback?.Invoke(effect);
    }

    void PutIntoSlot(AnimationClip clip)
    {
        currentAnimLength = (int)(clip.Length * 1000);
        avatarAnimtor?.SetClip(curAnimIsLoop ? "Show" : blendAnim ? "Skill_Cfd" : "Hello", clip);
    }

    void TryStart()
    {
        if (!actionLoadOver || !vfxLoadOver || !avatarAnimtor.IsAlive()) return;
        if (!avatar.UnderBattle) StartState(curAnimIsLoop ? "Show" : "Hello", 0);
        else if (blendAnim) StartState("SkillUpper", AnimHelper.UpperLayer);
        else StartState(DisplayState, AnimHelper.OverrideLayer);
        if (displayVFX.IsAlive()) displayVFX.Get<ClipPlayer>()?.Play();
        if (Configs.Expression_Action.GetValueOrDefault(m_CurExpressionID) is { AudioRes: not "" } expression) Speak(expression);
    }

    void StartState(string state, int layer)
    {
        isPlayEndDue = true;
        TimerManager.instance.Once(currentAnimLength, OnPlayEnd, coverBefore: true);
        avatarAnimtor?.CrossFade(state, FadeSeconds, layer);
    }

    void Speak(Configs.Expression_ActionItem expression)
    {
        var sex = avatar.SceneObject.GetInParents<CharacterNetCore>()?.CharData.curSex ?? LuaManager.GetPlayerSex();
        var voice = sex == Male ? "Uncle" : "Loli";
        var clip = $"{VoiceFolder}{voice}/Expression_{voice}_{expression.AudioRes}.ogg";
        var soundId = m_CurExpressionUIBoo ? expression.SoundID2 : expression.SoundID;
        var source = m_CurExpressionUIBoo ? null : charBone.GetBone(CharacterBonePartType.Spine);
        AudioMgr.instance?.PlayAudio(soundId, url: clip, parent: source);
    }

    void OnPlayEnd()
    {
        isPlayEndDue = false;
        displayVFX.SafeSetActive(false);
        displayEndCallBack?.Invoke();
    }

    void CancelPlayEnd()
    {
        if (isPlayEndDue) TimerManager.instance.ClearTimer(OnPlayEnd);
        isPlayEndDue = false;
    }

    void DestroyEffect()
    {
        CommonExtension.Destroy(displayVFX);
        displayVFX = null;
        displayVFX_NAME = "";
    }

    public void ForgetListeners()
    {
        displayEndCallBack = null;
        effectLoadCallback = null;
    }

    public void End()
    {
        playRequest++;
        CancelPlayEnd();
        DestroyEffect();
    }
}
