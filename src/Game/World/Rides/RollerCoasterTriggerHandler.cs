namespace Tavrin.World;

// Shell: lacks all its work.
public sealed class RollerCoasterTriggerHandler : RideTriggerShell;
