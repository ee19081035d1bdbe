namespace Tavrin.Ui;

/// <summary>The stored form of <see cref="CustomSettInfo"/>. Names and order are those of the players' stored layouts.</summary>
public sealed class CustomSetJsonInfo
{
    public int Id { get; set; }
    public double Scale { get; set; } = 1;
    public double Alpha { get; set; } = 1;
    public double PosX { get; set; }
    public double PosY { get; set; }
    public double PosZ { get; set; }
    public bool IsToggle { get; set; }
    /// <summary>Always 1: the key names the scheme.</summary>
    public int SolutionIndex { get; set; } = 1;
}
