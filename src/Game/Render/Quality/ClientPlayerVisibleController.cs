using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Hides players who are too far off to be seen through the scope that is raised.</summary>
public sealed class ClientPlayerVisibleController : Component
{
    ScopeType currentScope = ScopeType.None;
    double lastUpdateTime;

    /// <summary>The range of each scope.</summary>
    public List<PlayerVisbleState> playerVisbleStates = [];
    /// <summary>In metres, where the list has nothing.</summary>
    public float defaultRange = 300;
    /// <summary>Seconds between two looks at all players.</summary>
    public float visUpdateInterval = 1;

    static ClientPlayerVisibleController() => Statics.OnReset(() => Instance = null);

    public static ClientPlayerVisibleController? Instance { get; private set; }

    public void OnWeaponeScopeStateChange(ScopeType scope, bool isOn) => currentScope = isOn ? scope : ScopeType.None;

    public float GetStateRange()
    {
        foreach (var state in playerVisbleStates)
            if (state.scopeType == currentScope) return state.visRange;
        return defaultRange;
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnStart() => EventCenter.register(Events.WEAPON_SCOPE_STATE, OnWeaponeScopeStateChange);

    protected override void OnDestroyed() => EventCenter.unRegister(Events.WEAPON_SCOPE_STATE, OnWeaponeScopeStateChange);

    protected override void OnFrame()
    {
        if (Time.Now - lastUpdateTime <= visUpdateInterval) return;
        if (CharacterManager.GetVisibleCharactersClient() is { } players)
        {
            // For a spectator this is the player whom he watches.
            if (CharacterManager.GetLocalCharacter() is not { } viewer) return;
            var currentRange = GetStateRange();
            foreach (var player in players.Values)
                if (player.IsAlive()) ShowWithin(player, viewer, currentRange);
        }
        lastUpdateTime = Time.Now;
    }

    static void ShowWithin(CharacterNetCore player, CharacterNetCore viewer, float range)
    {
        // His own camera hides him while he aims.
        if (player != viewer) player.Actor?.SetRenderable(Vector3.Distance(player.Transform.Position, viewer.Transform.Position) < range);
    }
}
