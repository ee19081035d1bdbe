/*
 * Checks how texts and pictures follow the chosen language, from the lookups in LanguageUtil to
 * the components that show them. UseTexts fills the config cache with a few rows, SetLanguage
 * switches and drops the errors this causes, and the tests then compare what is returned or shown.
 * One test takes its tables from a Lua script instead, and the picture test writes small files
 * whose widths tell the languages apart.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Game.Tests.Content;
using Tavrin.Scripting;

namespace Tavrin.Game.Tests.Config;

public sealed class LocalizationTests
{
    /// <summary>
    /// Each DescTxt row has gaps chosen for a case: 12 has no English text, 13 and 15 have no
    /// Chinese one. Elvish is a listed language whose code XX has no text column. The trailing
    /// carets supply the empty fields of the other columns.
    /// </summary>
    static void UseTexts() => Configs.cache = string.Join('\n',
        "*LanguageType^简体中文^^ZH_CN^1^1^^", "*LanguageType^English^^EN^1^3^^", "*LanguageType^Elvish^^XX^1^9^^",
        "*DescTxt^7^背包^^Bag^^^^^^^^^^^^^", "*DescTxt^12^好^^^^^^^^^^^^^^^", "*DescTxt^13^^^Good^^^^^^^^^^^^^",
        "*DescTxt^14^共 {0} 支队伍^^of {0} {team|teams}^^^^^^^^^^^^^", "*DescTxt^15^^^Use {Key.W}^^^^^^^^^^^^^", "*Language^7^枪^^Gun^^^^^^^^^^^^^", "*HotUpdateLanguage^1^^^Ready^^^^^^^^^^^^^");

    [Fact]
    public void A_text_is_that_of_the_current_language()
    {
        UseTexts();
        Assert.Equal(("背包", "枪", ""), (LanguageUtil.GetDescTextByKey(7), LanguageUtil.GetLanguageByKey(7), LanguageUtil.GetLanguageByKey(8)));
        // Row 13 has no Chinese text, so the English one stands in.
        Assert.Equal("Good", LanguageUtil.GetDescTextByKey(13));
        Assert.Equal("Use W", LanguageUtil.GetDescTextByKey(15));
        // The key letter is filled in at each lookup, so a changed layout shows without loading
        // the tables again.
        Input.KeyLetter = static key => key == EKey.W ? 'Z' : '?';
        Assert.Equal("Use Z", LanguageUtil.GetDescTextByKey(15));

        SetLanguage("English");
        Assert.Equal(("Bag", "Gun"), (LanguageUtil.GetDescTextByKey(7), LanguageUtil.GetLanguageByKey(7)));
        Assert.Equal(LanguageEnumType.EN, LanguageUtil.GetCurLanguageEnumType());

        SetLanguage("Nobody’s");
        // A language without a row gives empty texts and ZH_CN as its type.
        Assert.Equal(("", LanguageEnumType.ZH_CN), (LanguageUtil.GetDescTextByKey(7), LanguageUtil.GetCurLanguageEnumType()));

        SetLanguage("Elvish");
        Assert.Equal("", LanguageUtil.GetDescTextByKey(7));
        // SetLanguage has dropped its own errors, so this one comes from the lookup just above.
        Assert.Contains("没有当前语言选择：Elvish", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void What_an_update_says_is_in_English_too_until_it_is_translated()
    {
        UseTexts();
        // The choice is put straight into the stored setting. The row has no Chinese text, which
        // is why the English "Ready" comes back.
        Cache.SetString("quenLanguageSelect", "简体中文");
        Assert.Equal("Ready", ResUpdateManager.GetLanguageDescByID(1));
    }

    [Fact]
    public void A_language_change_reaches_the_texts_on_screen()
    {
        UseTexts();
        var screen = new SceneObject("screen");
        var text = new SceneObject("text", screen).Add<LocalizationText>();
        text.KeyInt = 7;
        var copy = screen.Instantiate().Find("text")!.Get<LocalizationText>()!;
        Assert.Equal(("背包", "背包"), (text.Value, copy.Value));

        // The copy is a separate tree and stays active, so it hears the change at once. The hidden
        // original has to catch up when it is shown again.
        screen.Active = false;
        SetLanguage("English");
        Assert.Equal("Bag", copy.Value);

        screen.Active = true;
        Assert.Equal("Bag", text.Value);
    }

    [Fact]
    public void A_word_goes_with_its_number()
    {
        UseTexts();
        Assert.Equal("共 1 支队伍", LanguageUtil.DescTextWithNumber(14, 1));
        SetLanguage("English");
        // The first form in braces is for exactly 1, so 0 takes the plural like 2. The Chinese
        // text has no braces with forms and just gets the number.
        Assert.Equal(["of 0 teams", "of 1 team", "of 2 teams"], Enumerable.Range(0, 3).Select(static teams => LanguageUtil.DescTextWithNumber(14, teams)));

        var label = new SceneObject("label").Add<LocalizationText>();
        label.KeyInt = 14;
        label.Count = 1;
        Assert.EndsWith(" team", label.Value);
        // Changing the count picks the word again without setting the key anew.
        label.Count = 2;
        Assert.EndsWith(" teams", label.Value);
    }

    [Fact]
    public void Scripts_choose_the_language()
    {
        // The script supplies the language and text tables and counts LANGUAGE_CHANGE events in
        // heard. UseTexts isn't called, so "Bag" below must come from these Lua tables.
        ScriptFiles.Start("""
            heard = 0
            Configs = { LanguageType = { English = { Abbreviation = "EN" } }, DescTxt = { [7] = { EN = "Bag" } } }
            LuaEventCenter = { fire = function(name) if name == "LANGUAGE_CHANGE" then heard = heard + 1 end end }
            return { Start = function() end }
            """);
        EventCenter.Instance.afterInit();
        var lua = LuaManager.instance!.lua!;

        Assert.Equal("简体中文", lua.Run<string>("return LanguageUtilToLua.GetCurLanguage()"));
        lua.Run("LanguageUtilToLua.SetCurLanguage('English')");

        Assert.Equal("Bag", LanguageUtil.GetDescTextByKey(7));
        Assert.Equal(1, lua.Run<int>("return heard"));
        // A call without the language name reaches the script as an exception.
        Assert.Throws<ScriptException>(() => lua.Run("LanguageUtilToLua.SetCurLanguage()"));
        GameWorld.TakeErrors();
    }

    [Fact]
    public void A_number_changes_the_key_and_a_word_drops_it()
    {
        UseTexts();
        var text = new SceneObject("text").Add<LocalizationText>();
        text.KeyInt = 7;
        Assert.Equal("背包", text.Value);

        // While the text has a key, a value that is a number becomes the new key: "12" shows row
        // 12.
        text.Value = "12";
        Assert.Equal(("好", 12), (text.Value, text.KeyInt));

        text.Value = "42 points";
        Assert.Equal(("42 points", 0), (text.Value, text.KeyInt));

        // The key was dropped by "42 points", so the same "12" is now plain text. A maintainer has
        // to keep this difference, or scores and counts would turn into table texts.
        text.Value = "12";
        Assert.Equal(("12", 0), (text.Value, text.KeyInt));

        text.KeyInt = 7;
        text.Value = "";
        Assert.Equal(("", 0), (text.Value, text.KeyInt));
    }

    [Fact]
    public void A_picture_follows_the_language_and_falls_back_to_the_English_one()
    {
        UseTexts();
        Assets.Source = new LooseFolder(Folders.Data);
        Save("ZH_CN/ok.png", 4);
        Save("EN/ok.png", 6);
        Save("EN/only.png", 8);

        var image = new SceneObject("image").Add<LocalizationImage>();
        image.KeyString = "ok";
        // Hiding and showing the image makes it load the picture for its key.
        image.SceneObject.Active = false;
        image.SceneObject.Active = true;
        Assert.Equal(4, Width(image));
        SetLanguage("English");
        Assert.Equal(6, Width(image));

        SetLanguage("简体中文");
        LanguageUtil.SetSpriteByKey("only", image, canSetNativeSizeBoo: true);
        // There is no Chinese file for "only", so the English one of width 8 is used. The key
        // stays as given, and the errors name the missing Chinese path.
        Assert.Equal((8, "only"), (Width(image), image.KeyString));
        Assert.All(GameWorld.TakeErrors(), static error => Assert.Contains("ZH_CN/only.png", error));
    }

    static int Width(Image image)
    {
        // Loading off the main thread is switched off so that the three frames are enough for the
        // picture to arrive.
        Assets.LoadsInBackground = false;
        GameWorld.RunFrames(3);
        return (int)image.Rect.Size.X;
    }

    static void Save(string path, int width)
    {
        var full = Path.Combine(Folders.Data, "Assets/GameAssets/UI/Texture/GUI/languageImg", path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        // The buffer is width × 2 rows × 4 bytes per pixel, hence width * 8; a width of 4 needs 32
        // bytes.
        File.WriteAllBytes(full, new PictureFormat().ToBytes(new Sprite(new Texture(width, 2, new byte[width * 8]))));
    }

    /// <summary>The items' names change too; that their tables are missing here is no matter.</summary>
    static void SetLanguage(string language)
    {
        LanguageUtil.SetCurLanguage(language);
        GameWorld.TakeErrors();
    }
}
