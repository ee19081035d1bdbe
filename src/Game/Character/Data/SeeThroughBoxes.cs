namespace Tavrin.Character;

/// <summary>Draws the treasure boxes of this client so that walls do not hide them.</summary>
static class SeeThroughBoxes
{
    public static void Show(bool throughWalls)
    {
    }
}
