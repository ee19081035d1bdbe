using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Goods that lie in the world: their model, and the glow of their quality.</summary>
public class OnGroundGoodsBehaviour : GoodsBehaviour
{
    const string GlowFolder = "Assets/GameAssets/Effect/Prefabs/Battle/";
    const int LargeEffect = 1;

    /// <summary>The glow; null for common goods, and while it loads.</summary>
    public SceneObject? qualityEffectObj => Glow.Shown;

    PooledModel Glow => field ??= new PooledModel(Transform, onLoadEffect);

    /// <summary>The template of an item's glow; empty for common goods.</summary>
    public static string GetGlowUrl(int configId)
    {
        if (Configs.BattleItemRefresh.GetValueOrDefault(configId) is not { Quality: >= 2 } row) return "";
        var colour = row.Quality switch
        {
            2 => "blue",
            3 => "purple",
            _ => "orange",
        };
        return $"{GlowFolder}fx_glow_{colour}{(row.EffectSize == LargeEffect ? "_L" : "_S")}.prefab";
    }

    public void SetGlowing(bool glows)
    {
        if (glows) loadAndShowEffect();
        else recyleEffect();
    }

    public override void HostRecyleModelToPool()
    {
        base.HostRecyleModelToPool();
        recyleEffect();
    }

    public override void HostShowModel() => OnDisplay(Id);

    protected override void OnInit()
    {
        setModelUrl();
        Glow.Url = GetGlowUrl(Id);
    }

    protected override void OnDisplay(int id)
    {
        loadItemShowObj();
        loadAndShowEffect();
    }

    protected override void OnGameobjectLoaded(SceneObject model)
    {
        base.OnGameobjectLoaded(model);
        model.SwitchShadow(false);
    }

    protected virtual void loadAndShowEffect()
    {
        if (!hasDestory) Glow.Show();
    }

    protected virtual void recyleEffect() => Glow.Return();

    protected virtual void onLoadEffect(SceneObject effect) => StandUpright(effect);

    /// <summary>An effect keeps its own size and stands upright, however the goods lie.</summary>
    protected void StandUpright(SceneObject effect)
    {
        effect.Transform.Rotation = Quaternion.Identity;
        effect.Transform.LocalScale = Vector3.One / Transform.LocalScale;
    }
}
