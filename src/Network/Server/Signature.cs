/*
 * Describes a method through reflection, for the warning that NetworkServer.IsOff logs.
 */
using System.Reflection;

namespace Tavrin.Network;

static class Signature
{
    /// <summary>Result, class, name and parameters of a method: "System.Void Door::Open(System.Int32)".</summary>
    public static string Of(Type type, string name)
    {
        const BindingFlags Declared = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        // Climbs class by class, since a derived type does not list its bases' private methods;
        // the nearest class wins, with the first overload found.
        for (var t = type; t != null; t = t.BaseType)
            foreach (var member in t.GetMember(name, MemberTypes.Method, Declared))
            {
                var method = (MethodInfo)member;
                return $"{method.ReturnType} {t}::{name}({string.Join(",", method.GetParameters().Select(p => p.ParameterType))})";
            }
        return $"{type}::{name}";
    }
}
