using Tavrin.App;
using Tavrin.Bench;
using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

// An island of the real size: how long it takes to build and load, what walking and ways cost on a server, and what its views cost.
// xvfb-run -a -s "-screen 0 1280x720x24" artifacts/bin/Maps.Bench/release/Tavrin.Maps.Bench [FOLDER FOR PICTURES]
var repository = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../.."));
var work = Directory.CreateTempSubdirectory("tavrin-maps").FullName;
try
{
    foreach (var file in Directory.GetFiles(Path.Combine(repository, "content/Assets/GameAssets/Maps"), "*.m*", SearchOption.AllDirectories))
        Copy(file, Path.GetRelativePath(Path.Combine(repository, "content"), file));
    Copy(Path.Combine(repository, "bench/Maps/Island.map"), "Maps/Island.map");
    ComponentType.RegisterAll(typeof(GameMain).Assembly);
    var build = new ContentBuild(Path.Combine(work, "from"), Path.Combine(work, "to"));
    Console.WriteLine($"built in {Clock.Milliseconds(() => build.Run()):0} ms");
    foreach (var error in build.Errors) Console.Error.WriteLine(error);
    if (build.Errors.Count > 0) return 1;

    Assets.Source = new LooseFolder(Path.Combine(work, "to"));
    Server.Measure();
    return Views.Measure(Path.Combine(repository, "artifacts/content"), args.FirstOrDefault());
}
finally
{
    Directory.Delete(work, recursive: true);
}

void Copy(string file, string path) => ContentBuild.Write(Path.Combine(work, "from", path), File.ReadAllBytes(file));
