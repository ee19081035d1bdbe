namespace Tavrin.Engine;

/// <summary>Moves nodes once a frame, between the frame callbacks and the late ones.</summary>
interface IAnimated
{
    void Animate();
}
