using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tavrin.Launcher;

/// <summary>
/// The runtime compiles a method at its first call, and a first shot or explosion calls hundreds. This has them
/// compiled on another thread, while the player still looks at the lobby. It runs none of their code.
/// </summary>
static class Precompiler
{
    const BindingFlags Declared = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    public static void Start(params Assembly[] assemblies) =>
        new Thread(() => Compile(assemblies)) { Name = nameof(Precompiler), IsBackground = true }.Start();

    static void Compile(Assembly[] assemblies)
    {
        foreach (var type in assemblies.SelectMany(static assembly => assembly.GetTypes()))
        {
            foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
            {
                if (!method.ContainsGenericParameters && method.GetMethodBody() != null) RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }
}
