/*
 * Tests how Lua scripts reach .NET types: names, overloads, errors, types found late and the
 * lifetime of objects. The nested classes are the material, each member there for a certain case.
 * The constructor registers some of them and leaves out Wolf and Cat, on which several tests
 * depend. Most tests run a line of script through Lua.Run; With hands an object over, which the
 * script sees as value.
 */
using System.Numerics;

namespace Tavrin.Scripting.Tests;

public sealed class BinderTests : Machine
{
    /// <summary>
    /// Them is 5 and not 1, so a test can tell a value from a position.
    /// </summary>
    public enum ESide { Us, Them = 5 }

    public class Animal
    {
        public static int Count;
        public const string Kingdom = "animals";
        /// <summary>
        /// Declared as an interface but holding a double, so the script must go by the value itself
        /// to reckon with it: times 2 gives 3.
        /// </summary>
        public static readonly IComparable Heaviest = 1.5;
        public string Name = "";
        public int Age { get; set; }
        public int Legs { get; } = 4;
        public Vector3 Place { get; set; }
        public Action<string>? Heard;

        /// <summary>
        /// Declared as Animal but returns a Dog, or null, which scripts see as nil.
        /// </summary>
        public static Animal? Find(string name) => name == "Rex" ? new Dog("Rex") : null;
        public string Greet(string who, string how = "Hello") => $"{how} {who}, I am {Name}";
        /// <summary>
        /// A script passes only the ref argument and gets the result, then the out and ref values.
        /// TryGetAge(1) on a dog of 7 gives true, 7 and 2, which are three results.
        /// </summary>
        public bool TryGetAge(out int age, ref int asked)
        {
            asked++;
            age = Age;
            return true;
        }
        public void Fail() => throw new InvalidOperationException("no");
        public int Measure(ReadOnlySpan<char> text) => text.Length;
        /// <summary>
        /// Generic, and scripts are told that there is no such member.
        /// </summary>
        public T Hidden<T>(T value) => value;
    }

    public class Dog : Animal
    {
        public Dog() { }
        public Dog(string name) => Name = name;
        public Dog(string name, int age) : this(name) => Age = age;
    }

    /// <summary>Not registered.</summary>
    public sealed class Wolf : Dog
    {
        public int Teeth = 42;
    }

    public sealed class Cat
    {
        public int Lives = 9;
    }

    public static class Choice
    {
        /// <summary>
        /// Each overload returns a word for its own parameter, so the tests see which one was
        /// chosen.
        /// </summary>
        public static string Take(string text) => "text";
        public static string Take(byte[] bytes) => "bytes";
        public static string Take(bool flag) => "flag";
        public static string Take(int number) => "whole";
        public static string Take(float number) => "fraction";
        public static string Take(ESide side) => "enum";
        public static string Take(Animal animal) => "animal";
        public static string Take(Dog dog) => "dog";
        public static string Take(Action action) => "function";
        public static string Take(ScriptTable table) => "table";
        public static string Take(string first, object second) => "two";
        /// <summary>
        /// The out parameter comes first and the other may be missing: without arguments the result
        /// is zero, and with (1, 2, 3) it is (2, 4, 6) while the script's own vector stays as it
        /// was.
        /// </summary>
        public static bool TryDouble(out Vector3 twice, Vector3 value = default)
        {
            twice = value * 2;
            return true;
        }

        public static string Join(string between, params object?[] parts) => string.Join(between, parts);
    }

    public BinderTests()
    {
        foreach (var type in (Type[])[typeof(Animal), typeof(Dog), typeof(Choice), typeof(ESide), typeof(Vector3)]) Lua.Register(type);
        // Registered under a dotted name instead of its own.
        Lua.Register(typeof(Action<string>), "Outer.Inner");
    }

    /// <summary>
    /// In the case of Join, nil in the middle stays as an empty part, and a call without parts
    /// gives an empty text.
    /// </summary>
    [Theory]
    [InlineData("Dog.New('Rex', 3):Greet('Ann')", "Hello Ann, I am Rex")]
    [InlineData("Dog('Rex'):Greet('Ann', 'Bye')", "Bye Ann, I am Rex")]
    [InlineData("Animal.Find('Rex').Name", "Rex")]
    [InlineData("tostring(Animal.Find('Tom'))", "nil")]
    [InlineData("Choice.Join('-', 1, 'a', nil, true) .. Choice.Join('-')", "1-a--True")]
    [InlineData("Dog.Kingdom", "animals")]
    [InlineData("Animal.Heaviest * 2", "3")]
    [InlineData("Dog.New():Measure('four')", "4")]
    [InlineData("select('#', Dog.New('a', 7):TryGetAge(1)) .. ',' .. select(2, Dog.New('a', 7):TryGetAge(1)) .. ',' .. select(3, Dog.New('a', 7):TryGetAge(1))", "3,7,2")]
    [InlineData("tostring(Vector3.New(1, 2, 3) * 2 - Vector3(0, 0, 1))", "<2, 4, 5>")]
    [InlineData("tostring(Vector3.New(1, 2, 3) == Vector3.New(1, 2, 3))", "true")]
    [InlineData("tostring(select(2, Choice.TryDouble()))", "<0, 0, 0>")]
    [InlineData("(function(a) return tostring(select(2, Choice.TryDouble(a))) .. tostring(a) end)(Vector3(1, 2, 3))", "<2, 4, 6><1, 2, 3>")]
    [InlineData("ESide.Them:ToString()", "Them")]
    [InlineData("tostring(ESide.Them == ESide.New(5))", "true")]
    [InlineData("({ [ESide.Us] = 'key' })[ESide.Us]", "key")]
    public void Scripts_use_types_by_their_own_names(string expression, string expected) =>
        Assert.Equal(expected, Lua.Run<object>($"return {expression}")!.ToString());

    [Fact]
    public void Fields_and_properties_are_read_and_set()
    {
        var rex = new Dog("Rex");
        // The counter is static and outlives a test, so it is set before the script adds 1.
        Animal.Count = 1;

        // The age is an int, so 4.9 arrives as 4. The vector is changed in the script first and
        // then given to the property as a whole.
        With<Dog, bool>(rex, """
            value.Name = value.Name .. '!'
            value.Age = 4.9
            Animal.Count = Animal.Count + 1
            local place = Vector3.New(1, 2, 3)
            place.Y = 7
            value.Place = place
            return true
            """);

        Assert.Equal(("Rex!", 4, 2, new Vector3(1, 7, 3)), (rex.Name, rex.Age, Animal.Count, rex.Place));
    }

    /// <summary>
    /// A whole number takes int and 3.5 takes float. A Dog also fits Animal, but the nearer class
    /// wins, and a text takes string rather than bytes.
    /// </summary>
    [Theory]
    [InlineData("'a'", "text")]
    [InlineData("true", "flag")]
    [InlineData("3", "whole")]
    [InlineData("3.5", "fraction")]
    [InlineData("ESide.Us", "enum")]
    [InlineData("Dog.New()", "dog")]
    [InlineData("Animal.New()", "animal")]
    [InlineData("print", "function")]
    [InlineData("{}", "table")]
    [InlineData("'a', 3", "two")]
    public void The_overload_follows_number_and_kinds_of_the_arguments(string arguments, string expected) =>
        Assert.Equal(expected, Lua.Run<string>($"return Choice.Take({arguments})"));

    /// <summary>
    /// Greet called with a dot instead of a colon takes 'Ann' for the object, hence no arguments
    /// "on string". Each message begins with the chunk's name and line, here test:1.
    /// </summary>
    [Theory]
    [InlineData("Dog.New('Rex'):Greet(5)", "invalid arguments to method: Dog.Greet, got (number) on Dog")]
    [InlineData("Dog.New('Rex').Greet('Ann')", "invalid arguments to method: Dog.Greet, got () on string")]
    [InlineData("Dog.New({})", "invalid arguments to ctor method: Dog.New, got (table)")]
    [InlineData("Choice.Take(1, 2, 3)", "invalid arguments to method: Choice.Take, got (number, number, number)")]
    [InlineData("Dog.New('Rex').Nme", "Dog has no member Nme")]
    [InlineData("Dog.New('Rex'):Hidden(1)", "Dog has no member Hidden")]
    [InlineData("Wolf.New()", "attempt to index global 'Wolf' (a nil value)")]
    [InlineData("Dog.New():Fail()", "InvalidOperationException: no")]
    public void A_wrong_call_names_the_member_and_what_it_got(string expression, string expected) =>
        Assert.Equal($"test:1: {expected}", Assert.Throws<ScriptException>(() => Lua.Run($"local result = {expression}", "test")).Message);

    [Fact]
    public void A_read_only_property_stays_as_it_is() =>
        Assert.EndsWith("Dog.Legs cannot be set", Assert.Throws<ScriptException>(() => Lua.Run("Dog.New().Legs = 5")).Message);

    [Fact]
    public void An_object_shows_its_nearest_registered_class()
    {
        // The Wolf is handed over as object, yet scripts find Greet through Dog, its registered
        // base. Its name is empty, so the text ends after "am ". Teeth belongs to Wolf alone and
        // can't be read.
        Assert.Equal("Hello Ann, I am ", With<object, string>(new Wolf(), "return value:Greet('Ann')"));
        Assert.Throws<ScriptException>(() => With<object, int>(new Wolf(), "return value.Teeth"));
        // get_Item counts from zero as in C#, so 2 gives the third element.
        Assert.Equal(3, With<List<int>, int>([1, 2, 3], "return value:get_Item(2)"));
    }

    [Fact]
    public void A_type_can_be_reached_without_being_registered()
    {
        Lua.RegisterLazily(typeof(Cat));
        // Handed over before any script looks for its class. Once the class is found, Teeth can be
        // read on this same object.
        With<object, bool>(new Wolf(), "wolf = value return true");

        // The found type is only a local of the script; the last value shows that no global Wolf
        // appears.
        Assert.Equal("42 true nil", Lua.Run<string>("""
            local Wolf = require("reflection").find("Tavrin.Scripting.Tests.BinderTests+Wolf")
            return wolf.Teeth .. ' ' .. tostring(Wolf.New().Teeth == 42) .. ' ' .. tostring(rawget(_G, "Wolf"))
            """));
        // Requiring the full name twice gives the same table.
        Assert.Equal("9 true", Lua.Run<string>("""
            local Cat = require "Tavrin.Scripting.Tests.BinderTests+Cat"
            return Cat.New().Lives .. ' ' .. tostring(Cat == require "Tavrin.Scripting.Tests.BinderTests+Cat")
            """));
        Assert.Contains("no type System.Diagnostics.Process", Assert.Throws<ScriptException>(() => Lua.Run("require('reflection').find('System.Diagnostics.Process')")).Message);
    }

    /// <summary>
    /// While a script holds an object it must stay alive, and once the globals are cleared nothing
    /// on the .NET side may keep it.
    /// </summary>
    [Fact]
    public void An_object_is_the_same_for_scripts_until_they_let_it_go()
    {
        var dog = Hand();
        // The dog went over twice, and rawequal shows that both times gave one and the same script
        // value.
        Assert.True(Lua.Run<bool>("return rawequal(held, again)"));

        CollectAll();
        Assert.True(dog.IsAlive);

        Lua.Run("held, again = nil, nil");
        CollectAll();
        Assert.False(dog.IsAlive);

        // The dog is a local of this function only. A variable in the test itself could keep it
        // alive up to the last check, which would then fail.
        WeakReference Hand()
        {
            var dog = new Dog("Rex");
            With<Dog, bool>(dog, "held = value return true");
            With<Dog, bool>(dog, "again = value return true");
            return new WeakReference(dog);
        }
    }
}
