namespace Tavrin.Engine;

/// <summary>
/// What a camera leaves out of its picture, so that nothing hides the figure that it follows. It takes away only what is
/// nearer than the figure and higher than the floor. Of a wall its foot stays, of small things everywhere a few dots.
/// Other figures fade, but can be seen unless they stand at the lens. Threats hardly do.
/// </summary>
/// <param name="Figure">It is shown whole, with all that hangs below it.</param>
/// <param name="Metres">From the camera to the figure, along the view.</param>
/// <param name="Floor">The height in the world from which on things can be in the way.</param>
/// <param name="Share">The share that is gone everywhere else, from 0 to 1.</param>
/// <param name="Threats">Figures that must be seen however near they come, each with all that hangs below it.</param>
/// <param name="Porthole">How far the circle around the crosshair is open, from 0 to 1.</param>
/// <param name="Body">It lies on the ground, hides nobody, and is shown whole like the figure.</param>
public readonly record struct Cutaway(Transform? Figure, float Metres, float Floor, float Share, IReadOnlyList<Transform>? Threats = null, float Porthole = 1, Transform? Body = null);
