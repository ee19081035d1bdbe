/*
 * Reads pairs of option and value, runs the build from one folder to the other and prints its
 * errors. Wrong usage ends with 2 before a build starts.
 */
using System.Reflection;
using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

// The builder: content sources in, what the program loads out. It ends with 1 when a source has an error.
string? from = null, to = null, protocol = null, program = null;
// The bound leaves out a last word without a value; the odd count is caught below.
for (var i = 0; i + 1 < args.Length; i += 2)
{
    switch (args[i])
    {
        case "--from": from = args[i + 1]; break;
        case "--to": to = args[i + 1]; break;
        case "--packs": protocol = Path.GetFullPath(args[i + 1]); break;
        case "--program": program = Path.GetFullPath(args[i + 1]); break;
        case "--components": ComponentType.RegisterAll(Assembly.LoadFrom(Path.GetFullPath(args[i + 1]))); break;
        // An unknown option clears the source folder and ends the loop, so the check below prints
        // the usage.
        default: from = null; i = args.Length; break;
    }
}
if (from == null || to == null || args.Length % 2 != 0)
{
    Console.Error.WriteLine("Usage: --from FOLDER --to FOLDER [--packs PROTOCOL_FOLDER --program FOLDER] [--components ASSEMBLY.dll]…");
    return 2;
}

var build = new ContentBuild(Path.GetFullPath(from), Path.GetFullPath(to)) { Protocol = protocol, Program = program };
var isComplete = build.Run();
foreach (var error in build.Errors) Console.Error.WriteLine(error);
return isComplete ? 0 : 1;
