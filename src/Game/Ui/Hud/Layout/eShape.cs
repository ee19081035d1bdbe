namespace Tavrin.Ui;

/// <summary>The frame around a control that is being placed.</summary>
public enum eShape
{
    Circle = 0,
    Rectangel = 1,
}
