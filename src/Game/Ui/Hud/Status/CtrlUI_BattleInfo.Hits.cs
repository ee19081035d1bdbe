using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

public sealed partial class CtrlUI_BattleInfo
{
    const int NumberMilliseconds = 500, FlashMilliseconds = 300;
    const int BlockedText = 1288;
    const int maxHintCount = 5;
    // Where damage numbers scatter about the crosshair, in canvas units.
    const float MinX = 50, MaxX = 120, MinY = 30, MaxY = 72;

    static readonly Vector2 hintPlace = new(0, 240);

    readonly List<HintUI> hintList = [];
    Image hitHint = null!;
    Transform hitDamage = null!;
    SceneObject? damageEffectObj;

    void BindHits()
    {
        hitHint = Find<Image>("MidArea/HitHint");
        hitDamage = Find("MidArea/HitDamage").Transform;
        hintList.Add(new(hitHint));
    }

    void ShowHitHint(uint causerId, float share)
    {
        if (checkLocalPlayerState(EStateType.Died) || CharacterManager.GetCharacterClient(causerId) is not { } causer) return;
        var hint = hintList.Find(hint => hint.showHint && hint.CauserId == causerId) ?? GetIdleHint();
        hint.SetCauser(causer, share);
    }

    HintUI GetIdleHint()
    {
        if (hintList.Find(static hint => !hint.showHint) is { } idle) return idle;
        if (hintList.Count >= maxHintCount) return hintList.MinBy(static hint => hint.currentTime)!;
        var copy = hitHint.SceneObject.Instantiate(hitHint.SceneObject.Parent);
        copy.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        copy.Rect!.AnchoredPosition = hintPlace;
        hintList.Add(new(copy.Get<Image>()!));
        return hintList[^1];
    }

    void AttackEdFeedback(float damage, bool critical)
    {
        if (PlayOnCrosshair(critical ? BATTLE_EFFECT.CHAC_EFFECT : BATTLE_EFFECT.CHAC_EFFECT_2, NumberMilliseconds, randPos()) is { } number)
        {
            var shown = damage > 0 ? 0 : 1;
            number.ShowOnlyChild(shown);
            number.Child(shown).Get<Text>()!.Value = damage > 0 ? $"{(int)MathF.Ceiling(damage)}" : LanguageUtil.GetDescTextByKey(BlockedText);
            number.Transform.MoveToLast();
        }
        if (damageEffectObj.IsAlive() && damageEffectObj.Active) return;
        damageEffectObj = PlayOnCrosshair(BATTLE_EFFECT.ATTACT_EFFECT, FlashMilliseconds, Vector2.Zero);
        damageEffectObj?.GetInChildren<Image>()?.Color = critical ? UiLook.Foe : Color.White;
    }

    SceneObject? PlayOnCrosshair(string path, int milliseconds, Vector2 place)
    {
        var effect = BattleEffectManager.PlayBattleEffect(path, hitDamage, milliseconds);
        effect?.Transform.SetLocal(new(place, 0), Quaternion.Identity, Vector3.One);
        return effect;
    }

    /// <summary>Low numbers keep to the sides, clear of the crosshair.</summary>
    static Vector2 randPos()
    {
        var y = Randoms.Range(0, MaxY);
        if (y > MinY) return new(Randoms.Range(-MaxX, MaxX), y);
        return new(Randoms.Range(0f, 1f) > 0.5f ? Randoms.Range(MinX, MaxX) : Randoms.Range(-MaxX, -MinX), y);
    }
}
