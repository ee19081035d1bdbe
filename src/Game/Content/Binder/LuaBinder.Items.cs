namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] itemsTypes =
    [
    ];
}
