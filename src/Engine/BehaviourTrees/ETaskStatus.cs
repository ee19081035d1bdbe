/*
 * What an update reports; BehaviourTask ends a task on anything but Running.
 */
namespace Tavrin.Engine;

public enum ETaskStatus
{
    Failure,
    Success,
    Running,
}
