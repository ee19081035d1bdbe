namespace Tavrin.ContentBuilder.Build;

/// <summary>One thing to build: a source file, mostly, and how it becomes built files.</summary>
sealed record BuildStep(string Name, string[] Outputs, Func<BuildInput, byte[][]> Run);
