namespace Tavrin.Engine;

/// <summary>What a rigid body touches, and the step of the body in which it did so last.</summary>
readonly record struct Touch(Collider Other, int Step);
