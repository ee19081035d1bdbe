/*
 * Runs the kill-cam on the dying player's client. The server's call to enter it fades the sound
 * out, sends the camera on its flight and makes the killer glow; a separate call opens the panel.
 * The flight's last timer, the server's early end and the clearing of the client all lead to
 * StopGaze, which undoes the glow and the silence once. What holds this together is gazingId: it
 * is set before anything else starts, keys the glow, and is null when no kill-cam runs.
 */
using System.Globalization;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.View;

// On the dying player's client: the camera, the glow, the fading sound and the panel.
public sealed partial class PlayerGazeManager
{
    const int Male = 1, PoisonText = 6085, DragonText = 6086;

    GlowPP? _glowPP;
    /// <summary>The killer's avatar while it glows.</summary>
    SceneObject? gazeGlow;
    /// <summary>The dying player. By the end of his kill-cam the client may be playing a soul.</summary>
    uint? gazingId;

    /// <summary>What the local player has died of.</summary>
    KillDamageType ownEnd;

    /// <summary>The local player's camera.</summary>
    public static CameraController? m_CamControl { get; set; }

    /// <summary>
    /// 0 while the client has no identity of its own; AddPostEffect takes that as no key and adds
    /// no renderers.
    /// </summary>
    static uint LocalNetId => CharacterManager.GetLocalIdentity()?.NetId ?? 0;

    public void StartGaze(uint targetId)
    {
        // Noted before the camera is looked for: the sound has already faded out, and without this
        // id StopGaze would not bring it back when there is no camera.
        gazingId = LocalNetId;
        if (!m_CamControl.IsAlive()) return;
        m_CamControl.SetGazeTarget(targetId);
        AddPostEffect(m_CamControl.FPCamera, targetId);
    }

    /// <summary>Ends the kill-cam, if one is running.</summary>
    public void StopGaze()
    {
        m_CamControl?.StopAllGazeTimer();
        // The camera's last timer and the server may both end the same kill-cam. The first clears
        // gazingId, so the second does not fade the sound in again.
        if (gazingId is { } id) ClientGazeComplete(id);
    }

    public void AddPostEffect(Camera? camera, uint targetId)
    {
        if (camera == null) return;
        _glowPP = KillerGlow.AddTo(camera);
        gazeGlow = CharacterManager.GetCharacterClient(targetId)?.Actor.AvatarRoot?.SceneObject;
        // Without a killer's avatar on this client, as for a target of 0, nothing is there to
        // glow. The renderers are filed under the dying player's id, not the killer's, since
        // ClientGazeComplete removes them by that id.
        if (gazeGlow == null || gazingId is not (> 0 and var id)) return;
        var renderers = GlowManager.instance.TakeList();
        gazeGlow.GetAllInChildren(renderers);
        renderers.RemoveAll(static renderer => renderer is not SkinnedMeshRenderer);
        GlowManager.instance.Add((int)id, renderers);
    }

    /// <param name="id">The dying player's.</param>
    public void ClientGazeComplete(uint id)
    {
        gazingId = null;
        GlowManager.instance.Remove((int)id);
        gazeGlow = null;
        if (_glowPP.IsAlive()) _glowPP.Enabled = false;
        Fade(AudioEffectType.BATTLE_FATE_IN);
    }

    public override void onClientAddListener() => EventCenter.register(Events.SEND_KILL_INFO, NoteOwnFall);

    public override void onClientRemoveListener() => EventCenter.unRegister(Events.SEND_KILL_INFO, NoteOwnFall);

    public override void onClientClear()
    {
        // Must come before the camera is let go, as StopGaze reaches the flight's timers through
        // it.
        StopGaze();
        m_CamControl = null;
    }

    /// <summary>Null for what is no weapon, as the poison.</summary>
    static Dictionary<string, string>? WeaponInfo(int weaponId)
    {
        // The first three digits of the id choose the table: 1234567 looks up 123 in ItemIdx. An
        // id that is too short, a kind of another table and a missing row all give null, and the
        // panel then opens without a killer.
        var digits = weaponId.ToString(CultureInfo.InvariantCulture);
        if (digits.Length < 3 || !int.TryParse(digits.AsSpan(0, 3), CultureInfo.InvariantCulture, out var kind)) return null;
        return Configs.ItemIdx.GetValueOrDefault(kind)?.ExcelName switch
        {
            "Weapon" when Configs.Weapon.TryGetValue(weaponId, out var gun) => Info(gun.NameKey, gun.ShowIcon),
            "MeleeWeapon" when Configs.MeleeWeapon.TryGetValue(weaponId, out var melee) => Info(melee.NameKey, melee.ShowIcon),
            "Grenade" when Configs.Grenade.TryGetValue(weaponId, out var grenade) => Info(grenade.NameKey, grenade.Icon),
            _ => null,
        };

        static Dictionary<string, string> Info(int nameKey, string picture) =>
            new() { ["weaponName"] = LanguageUtil.GetLanguageByKey(nameKey), ["weaponImg"] = picture };
    }

    static Dictionary<string, string> BaseInfo(CharacterData killer) => new()
    {
        ["killerName"] = killer.curName,
        ["killerSex"] = killer.curSex == Male ? "male" : "female",
        ["killerImg"] = killer.headImg,
        ["killerDan"] = killer.lvRankId.ToString(CultureInfo.InvariantCulture),
        ["killerLv"] = killer.level.ToString(CultureInfo.InvariantCulture),
    };

    void Fade(AudioEffectType type)
    {
        // The fade takes half the kill-cam: a whole time of 6000 passes 3000.
        if (AudioMgr.instance.IsAlive()) AudioMgr.instance.startAudioEffect(type, GetWholeTime() / 2);
    }

    /// <summary>Whoever bleeds out has died of what had downed him.</summary>
    void NoteOwnFall(EventKillMsg line)
    {
        if (line.BackSide == KillSide.Own && line.canDamageType != KillDamageType.BLOOD) ownEnd = line.canDamageType;
    }

    /// <param name="targetID">The killer; 0 for none.</param>
    [TargetCall]
    void OnTargetRpc_EnterGazeState(uint targetID)
    {
        Log.log($"死亡凝视---->我被玩家{targetID}击杀了");
        Fade(AudioEffectType.BATTLE_FATE_OUT);
        StartGaze(targetID);
    }

    [TargetCall]
    void OnTargetRpc_GazeComplete()
    {
        // Comes when ServerStopGaze cuts the wait short. If the flight has ended by itself,
        // gazingId is null and what remains is to close the view.
        StopGaze();
        LuaManager.CallCloseView("ViewType.GazeKillerView");
    }

    [TargetCall]
    void OnTargetRpc_OpenGazeView(uint killerID, int weaponID, List<int>? skillInfo, float rebirthSeconds)
    {
        // Whoever did it himself knows who it was.
        if (killerID != LocalNetId && CharacterManager.GetCharacterClient(killerID) is { } killer)
        {
            // Without a character of his own here, no panel opens at all.
            if (CharacterManager.GetCharacterClient(LocalNetId) == null) return;
            if (WeaponInfo(weaponID) is { } weapon)
            {
                LuaManager.CallGazeKillerFunc(BaseInfo(killer.CharData), weapon, skillInfo, LocalNetId, rebirthSeconds);
                return;
            }
            Log.log("死亡凝视UI无法找到武器：" + weaponID);
        }
        // A cause is named just for a killer of 0: with LIGHT it is text 6085. A killer who is
        // unknown here, or whose weapon is not found, leaves it null.
        int? causeText = killerID != 0 ? null : ownEnd switch { KillDamageType.LIGHT => PoisonText, KillDamageType.BOOM => DragonText, _ => null };
        // The cause goes in under the key of a weapon's name, and no picture is given.
        var cause = causeText is { } text ? new Dictionary<string, string> { ["weaponName"] = LanguageUtil.GetDescTextByKey(text) } : null;
        LuaManager.CallGazeKillerFunc(null, cause, null, LocalNetId, rebirthSeconds);
    }
}
