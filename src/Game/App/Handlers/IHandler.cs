namespace Tavrin.App;

/// <summary>Does the work of a named hook.</summary>
public interface IHandler
{
    void Execute(object? data);

    void Reset();
}
