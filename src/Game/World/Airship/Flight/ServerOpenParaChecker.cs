using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>By a jumper's height above the ground: first allows his wings to open, then opens them. Each happens once.</summary>
public sealed class ServerOpenParaChecker(Transform jumper, AircraftSetup setup, Action AllowOpenPara, Action OpenParachute)
{
    const float SightMetres = 1000;

    bool isAllowed, isOpen;

    public void Step()
    {
        if (isOpen || !Physics.Raycast(jumper.Position, -Vector3.UnitY, out var ground, SightMetres, LayerHelper.GetParachutingLandMask())) return;
        if (!isAllowed && ground.Distance < setup.AllowOpenMetres)
        {
            isAllowed = true;
            AllowOpenPara();
        }
        isOpen = ground.Distance < setup.ForceOpenMetres;
        if (isOpen) OpenParachute();
    }
}
