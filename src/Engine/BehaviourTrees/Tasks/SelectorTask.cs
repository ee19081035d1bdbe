namespace Tavrin.Engine;

/// <summary>Tries its tasks in order, and succeeds with the first that succeeds.</summary>
public sealed class SelectorTask() : InOrderTask(ETaskStatus.Failure);
