namespace Tavrin.Content;

/// <summary>Something that a battle loads before it begins.</summary>
/// <param name="instanceCont">How many copies are made in advance.</param>
public sealed class PreloadResData(string resName, int instanceCont, bool isPrefab)
{
    public string resName = resName;
    public bool isPrefab = isPrefab;
    public int instanceCont = instanceCont;
}
