/*
 * Shows a refresh point on the client: an effect for its kind, and a clock above it that follows
 * the remaining cooldown. Both change handlers attach pooled effects through Hang, and
 * UpdateColdTime keeps the clock and its image for later updates. A separate targeted call reports
 * a pick-up and may trigger a voice or sound event.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Social;
using Tavrin.View;

namespace Tavrin.World;

public sealed partial class AgainstRefreshGoodsPoint
{
    const string ClockPath = BATTLE_EFFECT.AGAINST_REFRESH_GOODS_POINT_COLDTIME_EFFECT1;
    const float ClockHeight = 1.5f;
    const int WarningSeconds = 3;

    SceneObject? objColdTimeEffect;
    Image? imgColdTime;

    void InitializedType(AgainstRefreshPointType old, AgainstRefreshPointType now)
    {
        if (now == AgainstRefreshPointType.None) return;
        var isItem = now == AgainstRefreshPointType.Item;
        Hang(isItem ? BATTLE_EFFECT.AGAINST_REFRESH_GOODS_POINT_EFFECT1 : BATTLE_EFFECT.AGAINST_REFRESH_GOODS_POINT_EFFECT2, height: 0);
    }

    void UpdateColdTime(int old, int remain)
    {
        // Made on the first update; if loading gives null, the next update tries again.
        objColdTimeEffect ??= Hang(ClockPath, ClockHeight);
        // Tests for equality, so the sound plays at 3 and not again at 2 or 1.
        if (remain == WarningSeconds && _againstRefreshPointType == AgainstRefreshPointType.Weapon)
        {
            AudioMgr.instance?.PlayAudioByVesk(AudioConst.AgainstRefreshWeapon, Transform.Position);
        }
        imgColdTime ??= objColdTimeEffect?.Find("progress")?.Get<Image>();
        objColdTimeEffect?.Active = remain > 0;
        // The cast keeps the fraction: 5 left of 20 fills 0.25 of the image.
        if (remain > 0) imgColdTime?.Fill = (float)remain / _coldTime;
    }

    SceneObject? Hang(string effectPath, float height)
    {
        var effect = PoolHelper.LoadPrefabFromPool(effectPath, Transform);
        effect?.Transform.LocalPosition = Vector3.UnitY * height;
        return effect;
    }

    [TargetCall]
    void OnTargetDotGoodsPickUp(uint ownerId, int configId, int idx)
    {
        MatchReport.Send(eDotEvent.PickUpRefreshPointGoods, ("num", idx), ("itemId", configId));
        if (GoodsConfigUtils.CheckHighLevelGoods(configId)) EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, ownerId, AudioTriggerType.PICK_UP_HIGH_WEAPON);
    }
}
