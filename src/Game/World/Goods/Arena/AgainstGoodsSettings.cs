using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The goods of an arena, or those of a kind of gun rack.</summary>
public sealed class AgainstGoodsSettings : Component
{
    /// <summary>Where none are listed, those of its children count.</summary>
    public List<AgainstGoodsSetting> GoodsSettings = [];

    IEnumerable<AgainstGoodsSetting> Entries => GoodsSettings.Count > 0
        ? GoodsSettings.Where(static entry => entry.IsAlive())
        : Transform.Children.Select(static child => child.SceneObject.Get<AgainstGoodsSetting>()).OfType<AgainstGoodsSetting>();

    /// <summary>With their places in the world.</summary>
    public List<(int Id, Vector3 Position, Vector3 EulerAngles)> GetGoodsSetting() =>
        [.. Entries.Select(static entry => (entry.Id, entry.Transform.Position, entry.Transform.Euler))];

    /// <summary>With their places on the rack.</summary>
    public List<(int Id, Vector3 Position, Vector3 EulerAngles)> GetGoodsLocalSetting() =>
        [.. Entries.Select(static entry => (entry.Id, entry.Transform.LocalPosition, Maths.ToEuler(entry.Transform.LocalRotation)))];
}
