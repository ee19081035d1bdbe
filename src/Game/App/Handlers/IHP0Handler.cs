namespace Tavrin.App;

/// <summary>What a mode does when a character's health reaches zero, on the server.</summary>
public interface IHP0Handler
{
    void HP0Handle();
}
