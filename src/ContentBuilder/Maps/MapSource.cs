/*
 * Turns a map's text into the bytes of its scenes, meshes, picture, navigation and settings. It
 * works in two stages: StepOf reads the text just far enough to announce the output paths, and the
 * step it returns later makes a MapSource and runs Build. The parts of Build share one layout and
 * one kit, and put their bytes into one dictionary by path, from which the step picks its outputs.
 * Some parts read what earlier ones left there or in the layout, so their order matters.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Models;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;
using Tavrin.Render;
using Tavrin.World;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Builds everything of a map from its one text, so that every role has the same places.</summary>
sealed class MapSource
{
    readonly BuildInput input;
    readonly TextNode text;
    readonly MapFiles files;
    readonly Layout layout;
    readonly Kit kit;
    /// <summary>
    /// Bytes by output path. What StepOf does not list is never handed on, and what it lists must
    /// be here by the end of Build.
    /// </summary>
    readonly Dictionary<string, byte[]> built = [];

    MapSource(BuildInput input)
    {
        this.input = input;
        text = input.ReadText();
        files = new MapFiles(input.Path);
        kit = new Kit(input);
        var seed = text.Need("seed").Int();
        var bounds = Area.ReadRect(text.Need("bounds"));
        // MapPicture draws the bounds onto as many pixels across as down, so other shapes would
        // come out stretched.
        if (bounds.Width != bounds.Height) throw text.Need("bounds").Error("A map is square.");
        layout = new Layout(new Landscape(text.Need("terrain"), bounds, seed), bounds, WatersOf(text), seed);
    }

    /// <summary>Notes what the map gives, so that other texts can name it.</summary>
    public static BuildStep StepOf(ContentSources sources, string path)
    {
        // The comparison heeds case, so a file ending in '.Map' is turned away too.
        if (Path.GetExtension(path) != MapFiles.Extension) throw new SourceException(sources.FullName(path), 0, "Only maps lie in this folder.");
        var text = sources.ReadText(path);
        text.AllowOnly("seed", "bounds", "terrain", "water", "objects", "cover", "warmUp", "logic", "templates", "stock");
        var files = new MapFiles(path);
        List<string> outputs = [files.ClientScene, files.ColliderScene, files.Picture, files.Ground, files.Props, files.Cover, files.Navigation];
        // Both are promised for each water, even one that is shallow throughout; BuildWater then
        // still writes a mesh, only without triangles in it.
        outputs.AddRange(WatersOf(text).SelectMany(water => new[] { files.Shallows(water.Name), files.Deeps(water.Name) }));
        outputs.AddRange(text["templates"]?.Entries.Select(static entry => entry.Key.Text) ?? []);
        // The conditions from here on must match those in Build: a path promised but not built
        // makes the lookup below throw.
        if (HasLowGround(text)) outputs.AddRange(files.LowGround, files.LowPieces, files.LowPicture, files.LowMaterial);
        if (text["warmUp"] != null) outputs.Add(files.WarmUpNavigation);
        if (text["logic"] is { } logic) outputs.Add(MapFiles.BuiltInScene(logic.Need("scene").Text));
        if (text["stock"] is { } stock) outputs.AddRange(new Stock(stock).Outputs);
        foreach (var output in outputs) sources.AddAsset(output, path);
        return new BuildStep(path, [.. outputs], input =>
        {
            var built = new MapSource(input).Build();
            // In the order of the paths given to the step, not the order of building.
            return [.. outputs.Select(output => built[output])];
        });
    }

    static Water[] WatersOf(TextNode text) => [.. text["water"]?.Items.Select(Water.Read) ?? []];

    /// <summary>
    /// Without 'low' the comparison is null with true, which is false, so low ground has to be
    /// asked for.
    /// </summary>
    static bool HasLowGround(TextNode text) => text.Need("terrain")["low"]?.Bool() == true;

    Dictionary<string, byte[]> Build()
    {
        // The objects come first: the layout is made without them, while the checks, the picture
        // and the ground below go by its pieces.
        var objects = new MapObjects(input, layout, kit).ReadObjects(text.Need("objects"));
        // A fault is reported and the build goes on, so one run can show the faults of several
        // buildings.
        foreach (var fault in BuildingChecks.Run(layout)) input.Report(fault);
        // Needed before the picture and the navigation, which both take these objects in. They do
        // not join the scene below, as they have a scene of their own.
        var logic = BuildLogic();
        BuildSettings();
        built[files.Cover] = GroundCover.Build(text["cover"], layout, kit);
        // Must be built before BuildLowGround, which takes these bytes over.
        built[files.Picture] = new PictureFormat().ToBytes(new Sprite(new MapPicture(layout).Draw(MeshesOf([.. objects, .. logic]))));

        List<TemplateNode> scene = [BuildGround(), .. BuildLowGround(), .. layout.Waters.Select(BuildWater)];
        scene.Add(BuildNavigation(files.Navigation, layout.Bounds, [.. objects, .. logic], layout));
        scene.Add(Group("objects", objects));
        // Taken and written before the warm-up joins the list, which keeps that out of the
        // server's scene. Only colliders and navigation pass the filter.
        var serverScene = Nodes.Only(scene, static type => type.IsAssignableTo(typeof(Collider)) || type == typeof(NavMeshSceneInstance));
        built[files.ColliderScene] = new SceneFormat().ToBytes(serverScene);
        // The game finds the sun by its name, among the roots.
        scene.AddRange(objects.Where(IsLight));
        // Group has copied the list, so this empties the lights out of the node while 'objects'
        // still holds them. Only lights directly in the list move; one nested deeper stays where
        // it is. Single throws if a water or a light among the roots is also named 'objects'.
        scene.Single(static node => node.Name == "objects").Children.RemoveAll(IsLight);
        if (text["warmUp"] is { } warmUp) scene.Add(BuildWarmUp(warmUp));
        built[files.ClientScene] = new SceneFormat().ToBytes(scene);
        return built;

        static bool IsLight(TemplateNode node) => node.Components.Exists(static component => component.Type.Type == typeof(Light));
    }

    List<TemplateNode> BuildLogic()
    {
        if (text["logic"] is not { } logic) return [];
        logic.AllowOnly("scene", "objects");
        var objects = ObjectsApart().ReadObjects(logic.Need("objects"));
        built[MapFiles.BuiltInScene(logic.Need("scene").Text)] = new SceneFormat().ToBytes(objects);
        return objects;
    }

    void BuildSettings()
    {
        // The key is itself the output path, just as StepOf lists it.
        foreach (var (path, template) in text["templates"]?.Entries ?? []) built[path.Text] = new TemplateFormat().ToBytes(ObjectsApart().ReadTemplate(template));
        if (text["stock"] is not { } stock) return;
        foreach (var (path, bytes) in new Stock(stock).Build(layout, kit)) built[path] = bytes;
    }

    /// <summary>
    /// The kit is shared with the map's own objects, so a piece read there is not read again.
    /// </summary>
    MapObjects ObjectsApart() => new(input, layout, kit) { KeepsPiecesApart = true };

    /// <summary>The ground and all that is drawn with it.</summary>
    TemplateNode BuildGround()
    {
        var scenery = layout.Pieces.Where(static placed => placed.IsScenery && placed.Piece.Mesh.Triangles.Length > 0).ToList();
        var kinds = scenery.Select(static placed => placed.Piece.Mesh).Distinct().ToList();
        // Each mesh is stored once and each copy only points to it by index: 200 firs and 50 rocks
        // of one model each make 2 kinds and 250 copies. This relies on the kit giving the same
        // piece for the same model and colours.
        built[files.Props] = new PropFormat().ToBytes(new PropField([.. kinds], [.. scenery.Select(placed => new PropCopy(kinds.IndexOf(placed.Piece.Mesh), placed.Place))]));
        built[files.Ground] = new TerrainFormat().ToBytes(layout.Terrain);
        var terrain = ("Terrain", new AssetPath(files.Ground));
        var ground = new TemplateNode { Name = "ground", Tag = ETag.Terrain, Layer = ELayer.Terrain }
            .With<TerrainCollider>(terrain).With<TerrainRenderer>(terrain, ("CastsShadows", false), ("Playground", layout.Bounds))
            .With<TerrainObj>(("terrainLv", TerrainLv.High));
        ground.Children.Add(new TemplateNode { Name = "scenery" }.With<PropRenderer>(("Props", new AssetPath(files.Props))));
        ground.Children.Add(new TemplateNode { Name = "cover" }.With<InstancingMgrCom>(("instancingCfg", new AssetPath(files.Cover)), ("useNewCulling", false)));
        return ground;
    }

    TemplateNode[] BuildLowGround()
    {
        if (!HasLowGround(text)) return [];
        built[files.LowGround] = new MeshFormat().ToBytes(LowGround.Ground(layout));
        built[files.LowPieces] = new MeshFormat().ToBytes(LowGround.Pieces(layout));
        // A copy, since the game unloads it with the low ground.
        built[files.LowPicture] = built[files.Picture];
        // The texture has a path but no pixels, since those are an output of their own.
        // LowGround.Ground runs its UVs from 0 to 1 across the bounds, which is just what the
        // picture covers.
        built[files.LowMaterial] = new MaterialFormat().ToBytes(new Material("Unlit") { MainTexture = new Texture(0, 0, []) { Path = files.LowPicture } });
        var low = new TemplateNode { Name = "lowGround", Layer = ELayer.Terrain }.With<TerrainObj>(("terrainLv", TerrainLv.Low))
            .With<MeshRenderer>(("Mesh", new AssetPath(files.LowGround)), ("SharedMaterial", new AssetPath(files.LowMaterial)), ("CastsShadows", false));
        low.Children.Add(new TemplateNode { Name = "pieces", Layer = ELayer.Terrain }
            .With<MeshRenderer>(("Mesh", new AssetPath(files.LowPieces)), ("CastsShadows", false), ("ReceivesShadows", false)));
        return [low];
    }

    TemplateNode BuildWater(Water water)
    {
        // The two calls split the unburied squares between them by depth, so none is drawn twice.
        built[files.Shallows(water.Name)] = new MeshFormat().ToBytes(water.ToMesh(layout.Terrain, isDeep: false));
        built[files.Deeps(water.Name)] = new MeshFormat().ToBytes(water.ToMesh(layout.Terrain, isDeep: true));
        return water.ToNode(files);
    }

    /// <summary>
    /// Without land the baker gets only the objects, as for the warm-up deck.
    /// </summary>
    TemplateNode BuildNavigation(string path, Rect bounds, List<TemplateNode> objects, Layout? land)
    {
        built[path] = new NavigationFormat().ToBytes(new NavigationBaker(bounds, Obstacle.In(objects), land).Bake());
        return new TemplateNode { Name = "navigation", Position = new Vector3(bounds.X, 0, bounds.Y) }.With<NavMeshSceneInstance>(("NavMeshData", new AssetPath(path)));
    }

    /// <summary>Clients only: on a server the deck would catch jumpers and bombs.</summary>
    TemplateNode BuildWarmUp(TextNode list)
    {
        var objects = ObjectsApart().ReadObjects(list);
        var floors = Obstacle.In(objects).Where(static obstacle => obstacle.IsGround).Select(static floor => floor.Bounds).ToList();
        // Checked here because Aggregate without a start value throws on an empty list, with no
        // word of where in the text the mistake is.
        if (floors.Count == 0) throw list.Error("The warm-up needs a floor: a part with 'solid: Planks'.");
        var deck = floors.Aggregate(static (all, one) => all.With(one));
        // The bounds span all floors and the gaps between: floors from 0 to 10 and from 20 to 30
        // give a deck 30 m long.
        var navigation = BuildNavigation(files.WarmUpNavigation, new Rect(deck.Min.XZ(), deck.Size.XZ()), objects, land: null);
        return Group("warmUp", [.. objects, navigation]).With<ScenesBronObj>();
    }

    /// <summary>
    /// Runs only while Draw goes through it, so the models are read then. The warm-up is not passed
    /// in, so its deck is not in the picture.
    /// </summary>
    IEnumerable<(Mesh Mesh, Matrix4x4 Place)> MeshesOf(List<TemplateNode> objects)
    {
        foreach (var placed in layout.Pieces.Where(static placed => placed.IsScenery)) yield return (placed.Piece.Mesh, placed.Place);
        // A renderer without a mesh path is passed over, and the rest are painted in their model's
        // own colours.
        foreach (var (renderer, _, place) in Nodes.All<MeshRenderer>(objects))
            if (renderer.Values.GetValueOrDefault("Mesh") is AssetPath model) yield return (new ModelSource(input).Read(model.Path, Recoloring.None), place);
    }

    static TemplateNode Group(string name, List<TemplateNode> children)
    {
        var group = new TemplateNode { Name = name };
        group.Children.AddRange(children);
        return group;
    }
}
