namespace Tavrin.Engine;

/// <summary>Code that a state of an animator carries. Register each class once, by its name.</summary>
public abstract class StateBehaviour
{
    static readonly Dictionary<string, Func<StateBehaviour>> makers = [];

    public static void Register<T>() where T : StateBehaviour, new() => makers[typeof(T).Name] = static () => new T();

    internal static StateBehaviour? Make(string name)
    {
        if (makers.TryGetValue(name, out var make)) return make();
        EngineLog.Error($"There is no state behaviour named {name}.");
        return null;
    }

    public virtual void OnEnter(Animator animator, int layer) { }

    public virtual void OnUpdate(Animator animator, int layer) { }
}
