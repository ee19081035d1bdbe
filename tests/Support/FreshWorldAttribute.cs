using System.Reflection;
using Xunit.v3;

[assembly: FreshWorld]
[assembly: Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Tavrin.Tests;

/// <summary>Gives each test a world of its own.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class FreshWorldAttribute : BeforeAfterTestAttribute
{
    public override void Before(MethodInfo methodUnderTest, IXunitTest test) => GameWorld.Begin();

    public override void After(MethodInfo methodUnderTest, IXunitTest test) => GameWorld.End();
}
