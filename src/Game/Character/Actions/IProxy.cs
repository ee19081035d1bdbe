namespace Tavrin.Character;

/// <summary>Listens to input for a character while a control rig is attached to it.</summary>
public interface IProxy
{
    void AddListener();

    void RemoveListener();
}
