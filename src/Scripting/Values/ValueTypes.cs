namespace Tavrin.Scripting;

/// <summary>Numbers the types whose values lie in userdata. Any thread may be the first to use one.</summary>
static class ValueTypes
{
    static readonly List<IValueConverter?> converters = [null];

    public static int Add(IValueConverter converter)
    {
        lock (converters)
        {
            converters.Add(converter);
            return converters.Count - 1;
        }
    }

    public static IValueConverter Get(int type)
    {
        lock (converters) return converters[type]!;
    }
}
