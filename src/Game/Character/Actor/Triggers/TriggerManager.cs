/*
 * Turns each handler's yes or no into enter, stay and exit calls. The last answer is kept in the
 * handler's own IsTriggering, so one handler should not serve two characters. Update does nothing
 * until AttachToTargetActor has given it a character.
 */
namespace Tavrin.Character;

/// <summary>Tests a character against its trigger handlers, every frame and in their order.</summary>
public sealed class TriggerManager
{
    readonly List<ITriggerHandler> m_TriggerList = [];
    CharacterActor? actor;

    public void AttachToTargetActor(CharacterActor target) => actor = target;

    public void AddTrigger(ITriggerHandler handler) => m_TriggerList.Add(handler);

    /// <summary>
    /// Removal calls no HandleExit, and IsTriggering keeps its value.
    /// </summary>
    public void RemoveTrigger(ITriggerHandler handler) => m_TriggerList.Remove(handler);

    public void RemoveTriggers<T>() where T : ITriggerHandler => m_TriggerList.RemoveAll(handler => handler is T);

    public void ClearTrigger() => m_TriggerList.Clear();

    public void Update()
    {
        if (actor == null) return;
        // A handler may add or remove others.
        for (var i = 0; i < m_TriggerList.Count; i++) Run(m_TriggerList[i], actor);
    }

    static void Run(ITriggerHandler handler, CharacterActor actor)
    {
        if (!handler.Check(actor))
        {
            // HandleExit still sees IsTriggering as true, and so does HandleEnter below.
            // HandleStay first comes one Update after the enter.
            if (handler.IsTriggering) handler.HandleExit(actor);
            handler.IsTriggering = false;
        }
        else if (handler.IsTriggering) handler.HandleStay(actor);
        else
        {
            handler.IsTriggering = true;
            handler.HandleEnter(actor);
        }
    }
}
