using System.Numerics;

namespace Tavrin.Scripting.Tests;

public sealed class ConversionTests : Machine
{
    public enum EColour : byte { Red = 1, Blue = 200 }

    [Fact]
    public void Every_kind_of_value_comes_back_as_it_went()
    {
        Same(true);
        Same((byte)255);
        Same((short)-5);
        Same(-7);
        Same(4_000_000_000u);
        Same(1L << 53);
        Same(long.MinValue);
        Same(ulong.MaxValue);
        Same(1.5f);
        Same(Math.PI);
        Same("zero\0 and ü");
        Same<string?>(null);
        Same(EColour.Blue);
        Same(new Vector3(1, 2, 3));
        Same<int?>(null);
        Same<int?>(3);
        Same(new object());
        Same<int[]>([3, 4]);
        Same<object>(new Vector2(1, 2));
        Same(new KeyValuePair<string, int>("a", 1));

        void Same<T>(T value) => Assert.Equal(value, With<T, T>(value, "return value"));
    }

    [Fact]
    public void A_table_will_do_for_an_array_if_all_its_elements_fit()
    {
        Assert.Equal([7, 8], With<int, int[]>(7, "return { value, 8 }")!);
        Assert.Empty(With<int, int[]>(7, "return {}")!);
        Assert.Throws<ScriptException>(() => With<int, int[]>(7, "return { value, {} }"));
    }
}
