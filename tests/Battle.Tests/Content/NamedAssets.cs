/*
 * Collects the paths of assets that the game refers to into one sorted set. The sources are the
 * string constants and literals of the game's assembly, the text files of the content folder,
 * table cells that hold bare names, sound settings, and the game's own methods that build paths.
 * Find joins the five sequences, which do their reading only as the set is filled. A path that
 * more than one source names is kept once.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Net;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

/// <summary>Finds the asset paths that code, scripts, templates and tables name. Those of built-in assets have no extension.</summary>
static partial class NamedAssets
{
    const string Root = "Assets/GameAssets/";
    const string Pictures = Root + "UI/Texture/GUI/";

    /// <summary>Columns that hold a name, and the paths that their readers make of it.</summary>
    static readonly (string Columns, string Path)[] composed =
    [
        ("Weapon.Icon Weapon.ShowIcon MeleeWeapon.Icon MeleeWeapon.ShowIcon Grenade.Icon Slot_Properties.Icon Battle_Bag.Icon", Pictures + "weaponIcon/{0}.png"),
        ("Avatar.Photo", Pictures + "avatarIcon/{0}.png"),
        ("Roles.Icon Roles.ShowIcon", Pictures + "roleIcon/{0}.png"),
        ("Expression_Action.Icon", Pictures + "emoteIcon/{0}.png"),
        ("Expression_Action.Icon", Pictures + "emoteIcon/{0}_she.png"),
        ("Buff_Data.BuffIcon RoleSkills.Icon", Pictures + "bufferIcon/{0}.png"),
        ("HomeItem.Icon WorkBench.Icon", Pictures + "homeIcon/{0}.png"),
        ("BluePrint.ModelUrl HomeItem.ModelUrl WorkBench.ModelUrl", Root + "Prop/HomeLand/Prefabs/{0}.prefab"),
        ("WorkBench.NormalEffect WorkBench.ProcessEffect", Root + "Effect/Prefabs/HomeLand/{0}.prefab"),
        ("QuickTag.Icon", Pictures + "battleshow/{0}.png"),
        ("QuickTag.Tag", Pictures + "battleshow/{0}.png"),
        ("Weapon.DisplayIdle Weapon.DisplayShow MeleeWeapon.DisplayIdle MeleeWeapon.DisplayShow Expression_Action.ActRes Library_Action.ActRes ActiveSkill.ActionStage1"
            + " ActiveSkill.ActionStage2 ActiveSkill.ActionStage3 ActiveSkill.ActionStage4 ActiveSkill.ActionStage5",
            Root + "Character/Animations/{0}.clip"),
        ("Expression_Action.AudioRes", Root + "Audio/AudioClips/language/Uncle/Expression_Uncle_{0}.ogg"),
        ("Expression_Action.AudioRes", Root + "Audio/AudioClips/language/Loli/Expression_Loli_{0}.ogg"),
    ];

    /// <summary>
    /// Ordinal comparison tells upper from lower case and gives the same order whatever the culture
    /// of the machine.
    /// </summary>
    public static SortedSet<string> Find() => new([.. InCode(), .. InTexts(), .. ComposedOfCells(), .. Sounds(), .. ComposedByCode()], StringComparer.Ordinal);

    /// <summary>A text that is a whole path. One that ends in a slash is a folder for the code to add to.</summary>
    [GeneratedRegex(@"^(Assets/.+\.\w+|(Common|ServerOnly)/Prefabs/.*\w)$")]
    private static partial Regex WholePath { get; }

    /// <summary>
    /// The second form has no extension, so its ends are guarded: Common/Prefabs/Tree matches
    /// alone, but neither inside a longer path nor as the start of Common/Prefabs/Tree.lua, not
    /// even in a shortened form.
    /// </summary>
    [GeneratedRegex(@"\bAssets/GameAssets/[\w/-]+\.\w+|(?<![\w/])Common/Prefabs/[\w/]*\w(?![\w/.])")]
    private static partial Regex PathInText { get; }

    static IEnumerable<string> InCode()
    {
        var game = typeof(GameMain).Assembly;
        // Constants are taken from the fields as well, since one that no method uses does not
        // appear among the literals. Reading the raw value runs no static initializer.
        var constants =
            from type in game.GetTypes()
            from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            where field.IsLiteral && field.FieldType == typeof(string)
            select (string?)field.GetRawConstantValue() ?? "";
        // The filter comes before the renaming: a model named in code as .FBX is listed as .model.
        // The replacement minds case, so .fbx stays as it is.
        return constants.Concat(Literals(game)).Where(static text => WholePath.IsMatch(text)).Select(static path => path.Replace(".FBX", ".model"));
    }

    /// <summary>As the compiler left them, so with the constants that they are put together from.</summary>
    static IEnumerable<string> Literals(Assembly assembly)
    {
        // As this is an iterator, the file stays open until the caller has read the last text or
        // stops.
        using var file = new PEReader(File.OpenRead(assembly.Location));
        var metadata = file.GetMetadataReader();
        // The heap of user strings starts with an empty entry at offset 0, so the first real text
        // is at 1. Each handle leads to the next until a nil one ends the walk.
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = metadata.GetNextHandle(text)) yield return metadata.GetUserString(text);
    }

    /// <summary>Templates name what is built from other files by those files' names, and the builder checks that.</summary>
    static IEnumerable<string> InTexts() =>
        from file in Directory.GetFiles(Repository.Content, "*", SearchOption.AllDirectories)
        where Path.GetExtension(file) is ".table" or ".lua" or ".asset"
        from path in PathInText.Matches(File.ReadAllText(file))
        select path.Value;

    /// <summary>
    /// Each "Table.Column" of a rule is split and read in all rows of that table, and a cell may
    /// hold several names. A name x in Weapon.Icon becomes weaponIcon/x.png under the pictures
    /// folder. A column listed in two rules gives two paths for each name.
    /// </summary>
    static IEnumerable<string> ComposedOfCells() =>
        from rule in composed
        from column in rule.Columns.Split(' ').Select(static column => column.Split('.'))
        from row in TableFile.All[column[0]].Rows.Values
        from name in TableFile.Values(row[column[1]])
        select string.Format(rule.Path, name);

    /// <summary>A clip lies in the folder of its sound setting. A column of clips has that setting beside it, as "FireSound" has "FireSoundID".</summary>
    static IEnumerable<string> Sounds()
    {
        var settings = TableFile.All["AudioSetting"].Rows;
        // The setting is kept beside its clip, because the folder is needed only at the end, when
        // both kinds are joined.
        var own = from setting in settings.Values from clip in TableFile.Values(setting["SoundUrl"]) select (setting, clip);
        // A column counts only if its table also has one of the same name with "ID" added. Clips
        // that already start with the root are whole paths and get no folder. The setting is
        // looked up after these filters, so cells without a short clip name need no valid ID.
        var others =
            from table in TableFile.All.Values
            from column in table.Columns
            where table.Columns.Contains(column + "ID")
            from row in table.Rows.Values
            from clip in TableFile.Values(row[column])
            where clip.EndsWith(".ogg") && !clip.StartsWith(Root)
            select (setting: settings[row[column + "ID"]], clip);
        // The two parts are joined as they are, so SoundPre has to bring its own closing slash.
        return own.Concat(others).Select(static sound => sound.setting["SoundPre"] + sound.clip);
    }

    /// <summary>
    /// These paths come from the methods that the game itself uses, so a change in how it builds
    /// them shows here without another rule. Items without a glow give an empty path and are left
    /// out, and of a buff's effect only the first value names a file.
    /// </summary>
    static IEnumerable<string> ComposedByCode() =>
    [
        .. Enum.GetValues<EPlayMode>().SelectMany(BattleTemplates.Of),
        .. Configs.BattleItemRefresh.Keys.Select(OnGroundGoodsBehaviour.GetGlowUrl).Where(static path => path != ""),
        .. Configs.BattleItemRefresh.Keys.Select(static id => ItemConfigUtils.GetItemConfigModelUrl(id)!),
        .. Configs.Weapon.Keys.Select(ItemConfigUtils.GetArrowModelURL),
        .. Configs.CreatureAttributesConfig.Values.Select(static animal => Animal.ModelPath(animal.ModelUrl)),
        .. from buff in Configs.Buff_Data.Values
           from effect in (string[][])[buff.ExecuteEffect, buff.IntervalEffect, buff.EndEffect, buff.ScreenEffect]
           where effect.Length > 0
           select ConfigHelper.fillBufferEffectPath(effect[0]),
    ];
}
