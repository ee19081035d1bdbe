namespace Tavrin.Ui;

public static class ControlConst
{
    /// <summary>A row of the quick item box's lists, in canvas units.</summary>
    public const float CONSUME_HEIGHT = 87;
}
