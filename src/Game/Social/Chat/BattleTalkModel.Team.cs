using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.View;

namespace Tavrin.Social;

// The team's lines: who says them, what they name, and how they sound.
public sealed partial class BattleTalkModel
{
    const int AnyGunText = 53, AnyAmmoText = 54, AirdropText = 63, DeathBoxText = 64;
    const int MuzzleText = 55, GripText = 56, MagazineText = 57, ScopeText = 58, StockText = 59, UniquePartText = 60;
    const string VoiceFolder = "Assets/GameAssets/Audio/AudioClips/language/";

    readonly List<TeamLine> m_TeamTalkInfoList = [];
    int _QuickSoundGUID;

    static bool IsChinese => LanguageUtil.GetCurLanguageEnumType() is LanguageEnumType.ZH_CN or LanguageEnumType.ZH_HK;

    public List<BattleTalkInfo> GetHistoryInfoList() => m_TeamTalkInfoList.ConvertAll(static line => line.Record);

    public List<int> GetHistoryLineCountList() => GetHistoryInfoList().ConvertAll(CountLines);

    /// <summary>A colon, and the attachments that the gun in his hand takes and lacks.</summary>
    public static string GetWeaponSlotStr(CharacterNetCore core)
    {
        if (GunInHand(core) is not { } gun || SlotsOf(gun) is not { } takes) return "";
        (bool IsTaken, CharEqpItemType SlotOfFirstGun, int Name)[] slots =
        [
            (takes.Scope is [not 0, ..], CharEqpItemType.WeaponMain1_Scope, ScopeText),
            (takes.Muzzle is [not 0, ..], CharEqpItemType.WeaponMain1_Muzzle, MuzzleText),
            (takes.Foregrip is [not 0, ..], CharEqpItemType.WeaponMain1_Wrap, GripText),
            (takes.Magazine is [not 0, ..], CharEqpItemType.WeaponMain1_Magazine, MagazineText),
            (takes.Stock != 0, CharEqpItemType.WeaponMain1_Stock, StockText),
            (takes.Unique != 0, CharEqpItemType.WeaponMain1_Unique, UniquePartText),
        ];
        // Every gun's slots follow it in the order of the first one's.
        var lacking = slots.Where(slot => slot.IsTaken && core.CharData.GetEqpDataOrin(gun.EqpType + (slot.SlotOfFirstGun - CharEqpItemType.WeaponMain1)) == null).ToList();
        var (colon, comma) = IsChinese ? ("：", "、") : (": ", ", ");
        return lacking.Count == 0 ? "" : colon + string.Join(comma, lacking.Select(static slot => LanguageUtil.GetDescTextByKey(slot.Name)));
    }

    /// <summary>The name of the ammunition of the gun in his hand.</summary>
    public static string GetWeaponBulletStr(CharacterNetCore core) =>
        GunInHand(core) is { } gun && SlotsOf(gun) is { } slots && Configs.Battle_Bag.TryGetValue(slots.AmmoID, out var ammo)
            ? ItemConfigUtils.DisplayName(ammo.NameKey, ammo.Name)
            : "";

    /// <summary>Unlike <see cref="CharacterData.GetActiveEqpData"/>, it also finds a second gun and a pistol.</summary>
    static CharEqpItemGun? GunInHand(CharacterNetCore core)
    {
        foreach (var (_, record) in core.CharData.eqpItemData)
            if (record is CharEqpItemGun { isActive: true } gun) return gun;
        return null;
    }

    static Configs.Weapon_SlotItem? SlotsOf(CharEqpItemGun gun) => Configs.Weapon_Slot.GetValueOrDefault(BattleHelper.GetOriginWeapon(gun.ItemID));

    static string ItemName(int itemId) => (ItemConfigUtils.GetItemBaseData(itemId) ?? ItemConfigUtils.GetItemAvatarBaseData(itemId))?.Name ?? itemId switch
    {
        QuickTags.Airdrop => LanguageUtil.GetDescTextByKey(AirdropText),
        QuickTags.DeathBox => LanguageUtil.GetDescTextByKey(DeathBoxText),
        _ => "",
    };

    /// <summary>What a request for attachments or ammunition asks for; null for other lines.</summary>
    static string? Need(int markId, CharacterNetCore? sender)
    {
        if (markId is not (QuickTags.NeedParts or QuickTags.NeedAmmo)) return null;
        var wantsParts = markId == QuickTags.NeedParts;
        if (sender?.Actor.m_WeaponsManger?.GetActiveWeapon()?.weaponPos is not (WeaponPos.Main or WeaponPos.Assist))
            return LanguageUtil.GetDescTextByKey(wantsParts ? AnyGunText : AnyAmmoText);
        return wantsParts ? GetWeaponSlotStr(sender) : GetWeaponBulletStr(sender);
    }

    void _AddHistoryInfo(BattleTalkInfo record)
    {
        var sender = CharacterManager.GetCharacterClient(record.m_PlayerNetId);
        var mate = record.m_PlayerNetId == CharacterManager.GetOwnNetId()
            ? null
            : sender?.CharData.curName ?? CharacterManager.GetLocalTeamModel()?.GetTeamMemberData(record.m_PlayerNetId)?.Name ?? "";
        // The sender's client has taken the tags out, unless it was made not to.
        var line = new TeamLine(record, mate == null ? null : ChatText.Harmless(mate), ChatText.Harmless(record.m_Content), Need(record.m_MarkId, sender));
        var shown = record.m_Content = Write(line);
        m_TeamTalkInfoList.Add(line);
        EventCenter.fire(Events.TEAM_MSG_LIST_UPDATE);

        var floating = GetTalkShowClassFromPool();
        floating.m_Content = shown;
        EventCenter.fire(Events.TEAM_MSG_SHOW_EVENT, floating);
        _PlayQuickSound(record.m_MarkId == 0 && record.m_ItemId != 0 ? QuickTags.Item : record.m_MarkId);
    }

    static string Write(TeamLine line)
    {
        var shown = $"<color=#FFFAC5FF>{line.Mate ?? LanguageUtil.GetDescTextByKey(OwnNameText)}：</color>{line.Said}";
        if (ItemName(line.Record.m_ItemId) is { Length: > 0 } item) shown += Highlighted(item);
        if (line.Need is { } need) shown += Highlighted(need);
        return shown;

        static string Highlighted(string thing) => $"<color=#FDD661FF>{thing}!</color>";
    }

    /// <summary>After a change of language. What somebody has typed, or needed then, stays in his words.</summary>
    void TranslateHistory()
    {
        foreach (var line in m_TeamTalkInfoList)
        {
            var record = line.Record;
            record.m_Content = line.Said;
            if (line.Need == null) QuickTags.Translate(record);
            record.m_Content = Write(line with { Said = record.m_Content });
        }
        EventCenter.fire(Events.TEAM_MSG_LIST_UPDATE);
    }

    /// <summary>One voice at a time: a line that comes meanwhile stays silent.</summary>
    void _PlayQuickSound(int id)
    {
        if (AudioMgr.instance is not { } audio || audio.CheckAudioPlay(_QuickSoundGUID) || !Configs.QuickTag.TryGetValue(id, out var row)) return;
        var language = IsChinese ? "CN" : "EN";
        _QuickSoundGUID = audio.PlayAudio(row.SoundID, url: $"{VoiceFolder}{language}/{row.VoicePath}");
    }

    /// <summary>What a line is written from.</summary>
    /// <param name="Mate">Null for the player himself.</param>
    readonly record struct TeamLine(BattleTalkInfo Record, string? Mate, string Said, string? Need);
}
