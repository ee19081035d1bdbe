/*
 * Plays a card of attachment texts above a weapon slot, as a coroutine that the caller has to run.
 * Play reads the lines from the config, takes the card from the pool, dresses it and shows the
 * first line on the card's own two texts. Then it makes those texts invisible and uses them as
 * patterns: each further line is shown by pooled effect copies, which take content, size and place
 * from them. The copies are children of the card and are noted in a list, so that they go back to
 * the pool before the card does.
 */
using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The card on a weapon slot that tells, one after the other, what a fitted attachment does. It hides the gun's picture, and neither its rounds nor the keys above the slot.</summary>
sealed class AttachmentCard
{
    /// <summary>
    /// A card with one line lasts 1.67 + 0.17 = 1.83 s; one with three lines lasts 1.67 + 0.4 + 0.8
    /// + 0.17 = 3.03 s.
    /// </summary>
    const float FirstSeconds = 1.6666666f, NextSeconds = 0.4f, LastSeconds = 0.8f, FadeSeconds = 0.16666667f;
    const float HeightAboveSlot = 304;
    /// <summary>From the middle of a slot that is not narrow.</summary>
    const float LeftToPicture = 56;
    const string Appearing = BATTLE_RES_PATH.SLOT_ANIM_08_3_PATH, Vanishing = BATTLE_RES_PATH.SLOT_ANIM_08_2_PATH;

    static readonly Color valueColor = Color.Of("#FFD328");

    readonly SceneObject card;
    readonly Text info, value;
    readonly Image background;
    /// <summary>
    /// The path is kept with each copy because the pool needs it to take the copy back.
    /// </summary>
    readonly List<(string Path, SceneObject Copy)> copies = [];

    AttachmentCard(SceneObject card)
    {
        this.card = card;
        info = card.Node<Text>("text (1)");
        value = card.Node<Text>("Text (1)");
        background = card.Node<Image>("kuang2");
    }

    /// <summary>
    /// Every early exit comes before the card is loaded, or when loading gave nothing, so there is
    /// nothing to return then.
    /// </summary>
    public static IEnumerator Play(int itemId, WeaponController? weapon, WeaponUI slot, bool isNarrow)
    {
        var lines = ReadLines(itemId, weapon);
        if (lines.Count == 0 || !Configs.Slot_Properties.TryGetValue(itemId, out var part)) yield break;
        if (PoolHelper.LoadPrefabFromPool(BATTLE_RES_PATH.SLOT_ANIM_06_PATH, slot.transform.Parent) is not { } loaded) yield break;
        var card = new AttachmentCard(loaded);
        card.Dress(part, slot, isNarrow);
        card.Write(lines[0]);
        slot.Idle = false;
        yield return Wait.Seconds(FirstSeconds);

        slot.Idle = true;
        // From here on the texts only hold what the copies are made from.
        card.info.SetAlpha(0);
        card.value.SetAlpha(0);
        for (var i = 1; i < lines.Count; i++)
        {
            // The order matters: the vanishing copies must read the old line before Write replaces
            // it, and the appearing ones must read the new line after it.
            card.CopyTexts(Vanishing);
            card.Write(lines[i]);
            card.CopyTexts(Appearing);
            yield return Wait.Seconds(i < lines.Count - 1 ? NextSeconds : LastSeconds);
            card.ReturnCopies();
        }
        card.FadeAway();
        yield return Wait.Seconds(FadeSeconds);
        // Before the card itself goes back, or it would take its copies along into the pool.
        card.ReturnCopies();
        PoolHelper.RecylePrefabToPool(BATTLE_RES_PATH.SLOT_ANIM_06_PATH, loaded);
    }

    /// <summary>The attribute texts of the form "value|info". A magazine leaves its value to the weapon.</summary>
    static List<(string Value, string Info)> ReadLines(int itemId, WeaponController? weapon)
    {
        List<(string, string)> lines = [];
        if (!Configs.Battle_Bag.TryGetValue(itemId, out var row)) return lines;
        foreach (var (raw, key) in new[] { (row.Attribute1, row.Attribute1Key), (row.Attribute2, row.Attribute2Key), (row.Attribute3, row.Attribute3Key) })
        {
            // The translation wins if there is a key and its text is not empty; otherwise the raw
            // text is shown.
            var text = key != 0 && LanguageUtil.GetLanguageByKey(key) is { Length: > 0 } translated ? translated : raw;
            // An empty raw text drops the attribute even if it has a key. So does a text without a
            // bar; parts after the second are ignored.
            if (raw == "" || text.Split('|') is not [var amount, var what, ..]) continue;
            var isMagazineSize = amount == "" && ItemConfigUtils.GetWeaponPartType(row.Type) == WeaponPartType.Magazine;
            // With 10 extra rounds the value becomes "+10". Without a weapon or extra rounds it
            // stays empty, and the line is shown all the same.
            if (isMagazineSize && weapon?.ExtraRounds(row.Quality) is not (null or 0) and var rounds) amount = $"+{rounds}";
            lines.Add((amount, what));
        }
        return lines;
    }

    /// <summary>
    /// The card comes from a pool and still has the zero alphas of its last showing, so they are
    /// set back here.
    /// </summary>
    void Dress(Configs.Slot_PropertiesItem part, WeaponUI slot, bool isNarrow)
    {
        var aside = isNarrow ? 0 : LeftToPicture;
        card.Transform.SetLocal(slot.transform.LocalPosition with { Z = 0 } + new Vector3(-aside, HeightAboveSlot, 0), Quaternion.Identity, Vector3.One);
        card.Node<Image>("Image").Show(HudPictures.Item(part.Icon));
        var glow = card.Node("glow").Rect!;
        glow.LocalScale = new(isNarrow ? 1.33f : 2.48f, 1.1f, 1);
        // Takes back the card's own shift from the slot, left by aside and up by the height.
        glow.AnchoredPosition = new(aside, -HeightAboveSlot);
        background.Show(HudPictures.Path("commonIcon", "tishixiao" + part.Quality));
        info.SetAlpha(1);
        value.SetAlpha(1);
        background.SetAlpha(1);
        (info.FontSize, value.FontSize) = LanguageUtil.GetCurLanguageEnumType() switch
        {
            LanguageEnumType.ZH_CN or LanguageEnumType.ZH_HK => (32, 90),
            LanguageEnumType.TH or LanguageEnumType.VN => (24, 62),
            _ => (26, 68),
        };
    }

    void Write((string Value, string Info) line)
    {
        value.Value = line.Value;
        info.Value = line.Info;
    }

    /// <summary>
    /// The colours are given here, since those of the card's texts have an alpha of 0 by the time
    /// copies are made.
    /// </summary>
    void CopyTexts(string effect)
    {
        CopyText(effect, info, Color.White);
        CopyText(effect, value, valueColor);
    }

    void CopyText(string effect, Text original, Color colour)
    {
        if (Copy(effect, original.Rect)?.GetInChildren<Text>() is not { } text) return;
        text.Value = original.Value;
        text.FontSize = original.FontSize;
        text.Wraps = original.Wraps;
        text.Color = colour;
    }

    /// <summary>
    /// The background is replaced by an effect copy with the same sprite, put first among the
    /// children so that it comes before the text copies.
    /// </summary>
    void FadeAway()
    {
        background.SetAlpha(0);
        CopyTexts(Vanishing);
        if (Copy(BATTLE_RES_PATH.SLOT_ANIM_07_2_PATH, background.Rect) is not { } copy) return;
        copy.GetInChildren<Image>()?.Sprite = background.Sprite;
        copy.Transform.MoveToFirst();
    }

    /// <summary>
    /// Null if the pool has nothing to give; the callers then leave out that effect.
    /// </summary>
    SceneObject? Copy(string effect, UiRect place)
    {
        if (PoolHelper.LoadPrefabFromPool(effect, card.Transform) is not { } copy) return null;
        copy.Rect!.Size = place.Size;
        copy.Transform.SetLocal(place.LocalPosition, Quaternion.Identity, place.LocalScale);
        copies.Add((effect, copy));
        return copy;
    }

    /// <summary>
    /// Clearing the list keeps a later call from returning the same copy twice.
    /// </summary>
    void ReturnCopies()
    {
        foreach (var (path, copy) in copies) PoolHelper.RecylePrefabToPool(path, copy);
        copies.Clear();
    }
}
