/*
 * Adds a short text to one static list for each hook it overrides, so that their order can be read
 * there; all instances share the list, which grows until it is replaced.
 */
using Tavrin.Character;

namespace Tavrin.Battle.Tests.Characters;

/// <summary>A player's component that notes the hooks it gets.</summary>
public sealed partial class HookWitness : CharacterNetCompoentBase
{
    public static List<string> Heard { get; set; } = [];

    public override void onServerInit() => Heard.Add("server init");

    public override void onCommonInit() => Heard.Add("common init");

    public override void onClientDreeUp() => Heard.Add("client dress-up");

    public override void onClientStop() => Heard.Add("client stop");

    public override void onCommonClear() => Heard.Add("common clear");
}
