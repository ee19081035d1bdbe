namespace Tavrin.Ui;

/// <summary>Plays the touch controls below it with keys and mouse.</summary>
public interface IPointerOwner
{
    bool Enabled { get; }

    /// <summary>The player has asked for the pointer, or plays with touch controls, which need it.</summary>
    bool IsPointerFreed { get; }
}
