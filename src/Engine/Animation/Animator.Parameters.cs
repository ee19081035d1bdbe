namespace Tavrin.Engine;

public sealed partial class Animator
{
    float[] values = [];
    int[] hashes = [];

    public IReadOnlyList<AnimatorParameter> Parameters => Controller?.Parameters ?? [];

    public float GetFloat(string name) => Get(Hash(name));
    public float GetFloat(int hash) => Get(hash);
    public void SetFloat(string name, float value) => Set(Hash(name), value);
    public void SetFloat(int hash, float value) => Set(hash, value);

    public int GetInt(string name) => (int)Get(Hash(name));
    public int GetInt(int hash) => (int)Get(hash);
    public void SetInt(string name, int value) => Set(Hash(name), value);
    public void SetInt(int hash, int value) => Set(hash, value);

    public bool GetBool(string name) => Get(Hash(name)) != 0;
    public bool GetBool(int hash) => Get(hash) != 0;
    public void SetBool(string name, bool value) => Set(Hash(name), value ? 1 : 0);
    public void SetBool(int hash, bool value) => Set(hash, value ? 1 : 0);

    /// <summary>Stays on until a transition takes it.</summary>
    public void SetTrigger(string name) => Set(Hash(name), 1);
    public void SetTrigger(int hash) => Set(hash, 1);

    /// <summary>0 for a parameter that the controller lacks.</summary>
    internal float Get(int hash)
    {
        var index = IndexOf(hash);
        return index < 0 ? 0 : values[index];
    }

    internal void Set(int hash, float value)
    {
        var index = IndexOf(hash);
        if (index >= 0) values[index] = value;
    }

    /// <summary>A transition has followed a trigger: it is off again.</summary>
    internal void TakeTrigger(int hash)
    {
        var index = IndexOf(hash);
        if (index >= 0 && Controller!.Parameters[index].Type == EParameterType.Trigger) values[index] = 0;
    }

    int IndexOf(int hash) => hashes.AsSpan().IndexOf(hash);

    void ResetParameters()
    {
        values = Controller?.Parameters.Select(static p => p.Start).ToArray() ?? [];
        hashes = Controller?.Parameters.Select(static p => p.Hash).ToArray() ?? [];
    }
}
