using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Lists the keys that have no control on the screen. It is for Training; elsewhere the team stands in its place.</summary>
public sealed class KeyLegend : Component
{
    readonly Subscriptions listeners = new();

    protected override void OnCreated() => listeners.Add(Events.Switch_Realtime_Show_Mark, MakeWayForChat);

    protected override void OnStart() => MakeWayForChat(isOpen: false);

    protected override void OnDestroyed() => listeners.Clear();

    void MakeWayForChat(bool isOpen) => SceneObject.Active = !isOpen && MatchRules.IsTraining;
}
