/*
 * Generates both ends of the calls that a component marks with Command, ClientCall or TargetCall.
 * FindCalls checks and sorts them; WriteCalls numbers them and writes a sender for each, and a
 * case in RunCommand or RunCall. Sender and receiver must agree on the numbers and on the order of
 * the parameters, so both are made from the same list in the same loop. Numbers that a class does
 * not know go on to its base.
 */
using Microsoft.CodeAnalysis;

namespace Tavrin.Generators.Wire;

/// <summary>Calls to the other side: for each a sender, and its place in the receiver of its kind.</summary>
sealed partial class ComponentCode
{
    /// <summary>
    /// The kind chooses the sender's methods and the receiver, and appears in the text that
    /// NameCall returns.
    /// </summary>
    sealed record Call(IMethodSymbol Method, string Kind)
    {
        /// <summary>What callers write: the method's name without "On".</summary>
        public string Name => Method.Name.Substring(2);
    }

    /// <summary>In the order of their names, by which they are numbered.</summary>
    List<Call> FindCalls()
    {
        var calls = new List<Call>();
        foreach (var method in type.GetMembers().OfType<IMethodSymbol>())
        {
            var kind = method.NetworkAttribute("Command") != null ? "Command"
                : method.NetworkAttribute("ClientCall") != null ? "RPC"
                : method.NetworkAttribute("TargetCall") != null ? "TargetRPC"
                : null;
            if (kind == null) continue;
            // The sender and the constant are named after the method, so overloads would clash:
            // the first is kept and the next reported. Without "On" there would be no other name
            // for the sender, and without void there is nowhere for a result to go.
            if (!method.Name.StartsWith("On", StringComparison.Ordinal) || !method.ReturnsVoid || method.IsStatic || calls.Any(c => c.Method.Name == method.Name))
                source.Report(WireDiagnostics.BadCall, method, method.Name);
            else calls.Add(new Call(method, kind));
        }
        // Ordinal order makes the numbers independent of culture and of where the methods stand in
        // the source.
        calls.Sort(static (a, b) => string.CompareOrdinal(a.Name, b.Name));
        return calls;
    }

    void WriteCalls(List<Call> calls)
    {
        if (CountInherited(static t => t.GetMembers().Count(static m =>
                m.NetworkAttribute("Command") != null || m.NetworkAttribute("ClientCall") != null || m.NetworkAttribute("TargetCall") != null)) > MostCalls)
            source.Report(WireDiagnostics.TooMany, type, type.Name, $"{MostCalls} calls");

        // Numbers go on from the parent's. If it has 3 calls and this class 2, they get 3 and 4,
        // and CallCount becomes 5 for the classes below.
        code.Append($"\n    protected new const int CallCount = {parent}.CallCount + {calls.Count};\n");
        string commands = "", clientCalls = "", descriptions = "";
        for (var i = 0; i < calls.Count; i++)
        {
            var (call, number) = (calls[i], $"{calls[i].Name}_Call");
            code.Append($"    const int {number} = {parent}.CallCount + {i};\n");
            descriptions += $"        {number} => \"{call.Kind} {call.Name}\",\n";
            string parameters = "", writes = "", reads = "", arguments = "";
            foreach (var parameter in call.Method.Parameters)
            {
                // A connection at the end of a command is not sent: the receiver fills it with the
                // one that the command came from. Anywhere else it is treated like other
                // parameters.
                if (call.Kind == "Command" && parameter.Type.IsNetwork("Connection") && parameter.Ordinal == call.Method.Parameters.Length - 1)
                {
                    arguments += ", sender";
                    continue;
                }
                if (parameter.RefKind != RefKind.None) source.Report(WireDiagnostics.Unsupported, parameter, $"{parameter.RefKind} {parameter.Name}");
                if (types.Find(parameter.Type, parameter) is not { } form) continue;
                parameters += $", {parameter.Type.FullName()} @{parameter.Name}";
                writes += $"        {form.Write($"@{parameter.Name}")};\n";
                // Read into locals first, in the order in which the sender writes them; the call
                // itself comes after.
                reads += $"                var a{parameter.Ordinal} = {form.Read};\n";
                arguments += $", a{parameter.Ordinal}";
            }
            code.Append(Sender(call, number, parameters, writes));
            // Each argument was added with a comma before it, so the first comma is trimmed. No
            // arguments leave an empty list.
            var receiver = $$"""
                        case {{number}}:
                        {
                {{reads}}                {{call.Method.Name}}({{arguments.TrimStart(',', ' ')}});
                            return;
                        }

                """;
            if (call.Kind == "Command") commands += receiver;
            else clientCalls += receiver;
        }
        // A class without calls of a kind writes no override, and the inherited one serves.
        if (commands != "") code.Append(Receiver("RunCommand", ", Connection sender", ", sender", commands));
        if (clientCalls != "") code.Append(Receiver("RunCall", "", "", clientCalls));
        code.Append($$"""

                protected override string NameCall(int number) => number switch
                {
            {{descriptions}}        _ => base.NameCall(number),
                };

            """);
    }

    static string Sender(Call call, string number, string parameters, string writes)
    {
        // When Begin gives no writer, the generated sender returns and nothing is sent.
        var (begin, send) = call.Kind switch
        {
            "Command" => ($"BeginCommand({number})", "SendCommand()"),
            "RPC" => ($"BeginCall({number})", "SendCall()"),
            _ => ($"BeginTargetCall({number}, connection)", "SendTargetCall(connection!)"),
        };
        // The one to be called comes first among the parameters, but is not written into the
        // message.
        if (call.Kind == "TargetRPC") parameters = $", Connection? connection{parameters}";
        return $$"""

                /// <summary>Runs <see cref="{{call.Method.Name}}"/> on the other side.</summary>
                public void {{call.Name}}({{parameters.TrimStart(',', ' ')}})
                {
                    if ({{begin}} is not { } writer) return;
            {{writes}}        {{send}};
                }


            """;
    }

    /// <summary>
    /// The default case passes a number on with the same reader, untouched so far, so that the base
    /// can read the arguments.
    /// </summary>
    static string Receiver(string name, string parameter, string argument, string cases) => $$"""

            protected override void {{name}}(int number, NetworkReader reader{{parameter}})
            {
                switch (number)
                {
        {{cases}}        default:
                        base.{{name}}(number, reader{{argument}});
                        return;
                }
            }

        """;
}
