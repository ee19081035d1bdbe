namespace Tavrin.Home;

/// <summary>The layout of a home, as the scripts hand it over. A change shows at the next refresh or build.</summary>
public sealed class HomeLandDataModel
{
    /// <summary>A row of <c>BluePrint</c>.</summary>
    public int DesignID;
    /// <summary>By slot: a row of <c>HomeItem</c>, or on a special slot one of <c>WorkBench</c>.</summary>
    public Dictionary<int, int> SuiteDict = [];

    /// <summary>0 for an empty slot.</summary>
    public int GetSuiteData(int index) => SuiteDict.GetValueOrDefault(index);

    /// <param name="suiteId">0 empties the slot.</param>
    public void RefreshSuite(int index, int suiteId)
    {
        if (suiteId == 0) RemoveSuite(index);
        else SuiteDict[index] = suiteId;
    }

    public void RemoveSuite(int index) => SuiteDict.Remove(index);

    public void ClearSuite() => SuiteDict.Clear();
}
