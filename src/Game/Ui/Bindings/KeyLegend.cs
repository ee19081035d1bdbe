using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Lists the keys that have no control on the screen. It is for Training; elsewhere the team stands in its place.</summary>
public sealed class KeyLegend : Component
{
    protected override void OnStart() => SceneObject.Active = MatchRules.IsTraining;
}
