/*
 * Writes the asset files that tell the game where buildings, goods, boxes, food and hot zones are.
 * The constructor reads the places from the text, and Kinds pairs each place with each of its
 * pieces; Outputs and Build both walk Kinds, so the paths announced and the files made agree.
 * Build needs a finished layout, because it takes the buildings from the pieces standing there.
 * KindOf checks each of them against the places and settles the name it is stored under.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;
using Tavrin.World;
using Values = System.Collections.Generic.Dictionary<string, object?>;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>The settings by which Survival stocks a map: its buildings, the goods, boxes and food of each kind, and the hot zones.</summary>
sealed class Stock
{
    /// <param name="Pieces">Each gives a kind, "Harbour.Barn", with the points of the kit's piece.</param>
    sealed record Place(string Name, TextNode[] Pieces, RefreshEnable Class, BattleArea Worth, Area? HotZone);

    static readonly string buildingsPath = PathOf(RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING_BUILDINGS);
    static readonly string hotZonesPath = PathOf($"{RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING}/HotZones");

    readonly Place[] places;

    public Stock(TextNode text) => places = [.. text.Entries.Select(static entry => ReadPlace(entry.Key.Text, entry.Value))];

    /// <summary>
    /// Must name the same paths that Build yields; a new file has to be added in both.
    /// </summary>
    public IEnumerable<string> Outputs =>
        [buildingsPath, hotZonesPath, .. Kinds.SelectMany(static kind => new[] { GoodsPath(kind.Name), BoxPath(kind.Name), FoodPath(kind.Name) })];

    /// <summary>
    /// The piece's text serves both as the second half of the kind's name and as the key by which
    /// the kit reads it.
    /// </summary>
    IEnumerable<(string Name, Place Place, TextNode Piece)> Kinds =>
        places.SelectMany(static place => place.Pieces.Select(piece => ($"{place.Name}.{piece.Text}", place, piece)));

    public IEnumerable<(string Path, byte[] Bytes)> Build(Layout layout, Kit kit)
    {
        var buildings = layout.Pieces.Where(static placed => placed.Kind != null).Select(building => At(KindOf(building), building.Place));
        // ToArray runs KindOf for all buildings, so one that is wrongly placed raises its error
        // before the first file is handed out.
        yield return (buildingsPath, Bytes<BuildingGroupSetting>(new() { [nameof(BuildingGroupSetting.BuildingSettings)] = buildings.ToArray() }));

        var zones = places.Where(static place => place.HotZone != null).Select(place => new Values
        {
            [nameof(HotZonePosition.Id)] = place.Name,
            [nameof(HotZonePosition.Position)] = layout.OnGround(place.HotZone!.Box.Center),
            [nameof(HotZonePosition.Radius)] = place.HotZone.Radius,
        });
        yield return (hotZonesPath, Bytes<HotZonePositionsSetting>(new() { [nameof(HotZonePositionsSetting.HotZonePositions)] = zones.ToArray() }));

        foreach (var (kind, place, piece) in Kinds)
        {
            // These points stay in the piece's own space, as one set of files serves all buildings
            // of a kind. Only the file of buildings holds places in the world.
            var points = kit.Read(piece).Points;
            // Numbers the points of one name from 1, as in "Goods1" and "Goods2". A piece without
            // such points still gets its file, with an empty list.
            Values Group(string list, string pointName) => new()
            {
                [nameof(Asset.Name)] = kind,
                [nameof(GoodsGourpSetting.RefreshEnable)] = place.Class,
                [nameof(GoodsGourpSetting.BattleArea)] = place.Worth,
                [list] = points.Where(point => point.Name == pointName).Select(static (point, i) => At($"{point.Name}{i + 1}", point.Place)).ToArray(),
            };
            var food = Group(nameof(FoodsTableGroupSetting.FoodsTableSettings), "Food");
            // The food settings are written without this value, which the shared Group has put in.
            food.Remove(nameof(GoodsGourpSetting.BattleArea));
            yield return (GoodsPath(kind), Bytes<GoodsGourpSetting>(Group(nameof(GoodsGourpSetting.GoodsSettings), "Goods")));
            yield return (BoxPath(kind), Bytes<BoxGourpSetting>(Group(nameof(BoxGourpSetting.BoxSettings), "Box")));
            yield return (FoodPath(kind), Bytes<FoodsTableGroupSetting>(food));
        }
    }

    static Place ReadPlace(string name, TextNode text)
    {
        text.AllowOnly("pieces", "class", "worth", "hotZone");
        var hotZone = text["hotZone"] is { } zone ? Area.Read(zone) : null;
        // 'pieces' and 'class' are required. Without 'worth' the enum's default value is used, and
        // without 'hotZone' the place has none.
        return new Place(name, [.. text.Need("pieces").Items], text.Need("class").Choice<RefreshEnable>(), text["worth"]?.Choice<BattleArea>() ?? default, hotZone);
    }

    /// <summary>One building in the hot zone lifts its whole kind, so whatever stands in a zone takes the name of the zone's place.</summary>
    string KindOf(Placed building)
    {
        // Both the kind and the piece must match, so a kind cannot be given to a building of
        // another model. If nothing matches, the default tuple has a null Place and the error is
        // thrown.
        var own = Kinds.FirstOrDefault(known => known.Name == building.Kind && known.Piece.Text == building.Piece.Name).Place
            ?? throw building.Text.Error($"{building} is of no kind that 'stock' lists.");
        // Where zones overlap, the place listed first wins.
        var around = Array.Find(places, place => place.HotZone?.Contains(building.Center) == true);
        if (own.HotZone != null && around != own) throw building.Text.Error($"{building} lies outside the hot zone of its kind.");
        // With "Farm.Barn" standing in the zone of Harbour, the result is "Harbour.Barn", and
        // Harbour must list a Barn. Outside all zones the building keeps its own kind.
        var kind = $"{(around ?? own).Name}.{building.Piece.Name}";
        return Kinds.Any(known => known.Name == kind) ? kind : throw building.Text.Error($"{building} lies in a hot zone, and 'stock' lists no {kind}.");
    }

    /// <summary>Buildings and all points have these three values.</summary>
    static Values At(string name, Matrix4x4 place) => new()
    {
        [nameof(BuildingSetting.Name)] = name,
        [nameof(BuildingSetting.Position)] = place.Translation,
        [nameof(BuildingSetting.Rotation)] = Maths.ToEuler(Pose.Of(place).Rotation),
    };

    static byte[] Bytes<T>(Values values) => new DataFormat().ToBytes(typeof(T), values);

    static string GoodsPath(string kind) => PathOf($"{RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING}/{kind}");

    static string BoxPath(string kind) => PathOf($"{RESOURCES_RES_NAME.COMMON_BOXGOURPSETTING}/{kind}");

    static string FoodPath(string kind) => PathOf($"{RESOURCES_RES_NAME.COMMON_FOODSGOURPSETTING}/{kind}");

    static string PathOf(string builtIn) => $"BuiltIn/{builtIn}.asset";
}
