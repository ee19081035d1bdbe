using Tavrin.Network.Tests;
using Xunit.Runner.InProc.SystemConsole;

// "--client PORT" makes this process a client of a test's server; anything else runs tests.
if (args is not ["--client", var port]) return await ConsoleRunner.Run(args);
ClientProcess.Run(int.Parse(port));
return 0;
