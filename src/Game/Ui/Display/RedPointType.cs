namespace Tavrin.Ui;

/// <summary>Whether a red dot counts.</summary>
public enum RedPointType
{
    normal = 1,
    withNum = 2,
}
