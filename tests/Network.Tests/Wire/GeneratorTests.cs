/*
 * Runs WireGenerator on small pieces of source held in strings and checks its diagnostics and the
 * code it makes. Generate compiles the given texts in memory, one syntax tree for each, and
 * returns both results; the tests look at one or the other. Nothing is written to disk or loaded.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Tavrin.Generators.Wire;

namespace Tavrin.Network.Tests;

/// <summary>Mistakes in networked classes are errors at the line that makes them.</summary>
public class GeneratorTests
{
    /// <summary>
    /// The assemblies the test process itself runs with, so that the snippets can refer to the
    /// types of Tavrin.Network.
    /// </summary>
    static readonly MetadataReference[] references =
        [.. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(':').Select(static path => MetadataReference.CreateFromFile(path))];

    [Theory]
    [InlineData("NET001", "[Synced] public partial System.DateTime When { get; set; }")]
    [InlineData("NET001", "[Command] void OnCmd_Go(System.Action what) { }")]
    [InlineData("NET001", "public readonly SyncedList<object> Things = new();")]
    [InlineData("NET001", "[ClientCall] void OnRpc_Go(ref int number) { }")]
    [InlineData("NET004", "[Command] void Cmd_Go() { }")]
    [InlineData("NET004", "[Command] int OnCmd_Go() => 1;")]
    [InlineData("NET006", "public SyncedList<int> Things = new();")]
    [InlineData("NET008", "[Synced] public int Number { get; set; }")]
    public void A_mistake_is_an_error(string id, string member)
    {
        // The member stands alone on the fourth line of the snippet. Roslyn counts lines from
        // zero, hence the 3 below: using is 0, the class 1, the brace 2.
        var (problems, _) = Generate($"using Tavrin.Network;\npartial class Thing : NetworkComponent\n{{\n    {member}\n}}");
        var problem = Assert.Single(problems);
        Assert.Equal((id, 3), (problem.Id, problem.Location.GetLineSpan().StartLinePosition.Line));
    }

    [Fact]
    public void A_networked_class_is_partial() =>
        Assert.Equal("NET002", Assert.Single(Generate("using Tavrin.Network; class Thing : NetworkComponent { [Command] void OnCmd_Go() { } }").Problems).Id);

    /// <summary>
    /// Both halves are partial and correct by themselves; only the second file with a synchronised
    /// property makes the error.
    /// </summary>
    [Fact]
    public void Synchronised_state_stands_in_one_file() => Assert.Equal("NET003", Assert.Single(Generate(
        "using Tavrin.Network; partial class Thing : NetworkComponent { [Synced] public partial int A { get; set; } }",
        "using Tavrin.Network; partial class Thing { [Synced] public partial int B { get; set; } }").Problems).Id);

    [Fact]
    public void Another_layout_is_another_build()
    {
        // Cuts out the argument of the first WireLayout.Add call in the generated code.
        static string Layout(string type) => Generate($"using Tavrin.Network; record struct M({type} Value) : INetworkMessage;").Code.Split("WireLayout.Add(")[1].Split(')')[0];
        // Two runs on the same source must agree, or the difference checked next would prove
        // nothing about the type.
        Assert.Equal(Layout("int"), Layout("int"));
        Assert.NotEqual(Layout("int"), Layout("uint"));
    }

    static (Diagnostic[] Problems, string Code) Generate(params string[] files)
    {
        var options = new CSharpParseOptions(LanguageVersion.Preview);
        var compilation = CSharpCompilation.Create("test", files.Select((text, i) => CSharpSyntaxTree.ParseText(text, options, $"{i}.cs")), references,
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        // The result holds the generator's own diagnostics, not the compiler's, so other errors in
        // a snippet do not disturb the tests.
        var result = CSharpGeneratorDriver.Create([new WireGenerator().AsSourceGenerator()], parseOptions: options).RunGenerators(compilation).GetRunResult();
        return ([.. result.Diagnostics], string.Concat(result.GeneratedTrees));
    }
}
