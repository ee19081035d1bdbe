using Tavrin.App;
using Tavrin.Bench;
using Tavrin.Engine;

// Bird Island: how long it takes to load, what walking and ways cost on a server, and what its views cost. It ends with 1 when a view is over its budget.
// xvfb-run -a -s "-screen 0 1280x720x24" artifacts/bin/Maps.Bench/release/Tavrin.Maps.Bench [FOLDER FOR PICTURES]
ComponentType.RegisterAll(typeof(GameMain).Assembly);
Assets.Source = new LooseFolder(Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../content")));
Server.Measure();
return Views.Measure(args.FirstOrDefault());
