namespace Tavrin.Engine;

/// <summary>The callbacks that a component type overrides, named after them. No others are called.</summary>
[Flags]
enum ECallbacks
{
    None = 0,
    Start = 1 << 0,
    FixedStep = 1 << 1,
    Frame = 1 << 2,
    LateFrame = 1 << 3,
    TriggerEnter = 1 << 4,
    TriggerExit = 1 << 5,
    Contact = 1 << 6,
    AnimatorIk = 1 << 7,
    ParticleHit = 1 << 8,
    BeforeRender = 1 << 9,
    AfterRender = 1 << 10,
    LayoutChanged = 1 << 11,
    DebugGui = 1 << 12,
    ApplicationPause = 1 << 13,
    ApplicationFocus = 1 << 14,
    ApplicationQuit = 1 << 15,
    Triggers = TriggerEnter | TriggerExit,
}
