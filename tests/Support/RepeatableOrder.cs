using System.Security.Cryptography;
using System.Text;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(RepeatableOrder))]
[assembly: TestMethodOrderer(typeof(RepeatableOrder))]

namespace Tavrin.Tests;

/// <summary>Runs tests by their names, on every machine alike. Each TEST_SHUFFLE in the environment gives another order.</summary>
public sealed class RepeatableOrder : ITestCollectionOrderer, ITestMethodOrderer
{
    static readonly string? shuffle = Environment.GetEnvironmentVariable("TEST_SHUFFLE");

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> collections) where T : ITestCollection =>
        [.. collections.OrderBy(static collection => Place(collection.TestCollectionDisplayName), StringComparer.Ordinal)];

    public IReadOnlyCollection<T?> OrderTestMethods<T>(IReadOnlyCollection<T?> methods) where T : notnull, ITestMethod =>
        [.. methods.OrderBy(static method => Place(method?.MethodName ?? ""), StringComparer.Ordinal)];

    static string Place(string name)
    {
        // The name of a class's collection ends in an id that differs from one folder to the next.
        name = name.Split(" (id:")[0];
        return string.IsNullOrEmpty(shuffle) ? name : Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(shuffle + name)));
    }
}
