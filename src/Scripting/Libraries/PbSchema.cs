/*
 * Flattens loaded descriptions, nested types included, into two tables by full name, from which
 * the encoder and decoder fetch types. Fields keep only the names of their types, which are looked
 * up on use, so files can be loaded in any order.
 */
using Google.Protobuf.Reflection;

namespace Tavrin.Scripting;

/// <summary>The messages and enums of the protocol descriptions that were loaded, by their full names.</summary>
sealed class PbSchema
{
    readonly Dictionary<string, PbMessage> messages = [];
    readonly Dictionary<string, PbEnum> enums = [];

    public void Load(FileDescriptorSet files)
    {
        foreach (var file in files.File)
        {
            // Package "game" gives the prefix "game.", and no package gives none.
            var package = file.Package == "" ? "" : file.Package + '.';
            foreach (var type in file.EnumType) Add(package, type);
            // Only proto3 files have fields that read as zero when unsent; nested messages inherit
            // this.
            foreach (var type in file.MessageType) Add(package, type, hasZeros: file.Syntax == "proto3");
        }
    }

    /// <summary>
    /// Descriptions write ".game.Item" and scripts may write "game.Item"; both find the same entry.
    /// </summary>
    public PbMessage GetMessage(string name) =>
        messages.GetValueOrDefault(name.TrimStart('.')) ?? throw new ScriptException($"type '{name}' does not exist");

    public PbEnum GetEnum(string name) =>
        enums.GetValueOrDefault(name.TrimStart('.')) ?? throw new ScriptException($"type '{name}' does not exist");

    void Add(string place, DescriptorProto type, bool hasZeros)
    {
        var name = place + type.Name;
        // A type loaded again under the same name replaces the earlier one.
        messages[name] = new PbMessage(name, type, hasZeros);
        foreach (var inner in type.EnumType) Add(name + '.', inner);
        foreach (var inner in type.NestedType) Add(name + '.', inner, hasZeros);
    }

    void Add(string place, EnumDescriptorProto type) => enums[place + type.Name] = new PbEnum(type);
}
