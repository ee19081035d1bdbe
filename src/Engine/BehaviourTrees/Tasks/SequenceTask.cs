namespace Tavrin.Engine;

/// <summary>Runs its tasks in order, and fails with the first that fails.</summary>
public sealed class SequenceTask() : InOrderTask(ETaskStatus.Success);
