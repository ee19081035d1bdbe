using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Scripting;
using Tavrin.Ui;

namespace Tavrin.Content;

/// <summary>
/// A list whose rows a script fills, on the object of its scroll view. There are rows only for what is in view; the
/// script's function "OnCell" gets the object of a row and the <see cref="LuaData"/> that it shows.
/// </summary>
public sealed class FScrollView : Component
{
    readonly List<LuaData> records = [];
    CScrollView<LuaData, FScrollView, Cell>? list;
    ScriptTable? lua;
    CallBack<int>? selected;

    /// <summary>Called when <see cref="SelectCellIndex"/> has brought a record into view.</summary>
    public CallBack? OnJumpEnd;

    /// <summary>Gives the list its script table, and empties it.</summary>
    public void ResetLua(ScriptTable? lua)
    {
        this.lua?.Dispose();
        this.lua = lua;
        SetData(null);
    }

    /// <summary>Shows the entries of a sequence of tables.</summary>
    public void SetData(ScriptTable? items)
    {
        Forget();
        for (var i = 0; i < items?.Length; i++) records.Add(new LuaData(items.Get<ScriptTable>(i + 1), i));
        items?.Dispose();
        list ??= new(this, Get<ScrollView>()!, this) { dataSource = records };
        UpdateData();
    }

    /// <summary>Draws the rows anew, after the script has changed its entries.</summary>
    public void UpdateData() => list?.RefreshAll();

    /// <summary>Tells the place of a record, from 0, when it is chosen.</summary>
    public void AddSelectChangeListener(CallBack<int> listener) => selected += listener;

    /// <summary>Chooses a record as if it had been clicked, and scrolls to it.</summary>
    public void SelectCellIndex(int index)
    {
        if (index < 0 || index >= records.Count) return;
        list!.ShowIndex(index);
        OnJumpEnd?.Invoke();
        selected?.Invoke(index);
    }

    /// <summary>Ends the movement of the list where it stands.</summary>
    public void EndScroller() => Get<ScrollView>()?.StopMovement();

    internal void Show(SceneObject row, LuaData record)
    {
        using var show = lua is { IsValid: true } ? lua.GetFunction("OnCell") : null;
        Guard.Run(() => show?.Call(lua, row, record), this);
    }

    protected override void OnDestroyed()
    {
        Forget();
        lua?.Dispose();
        lua = null;
    }

    protected override void ForgetListeners()
    {
        selected = null;
        OnJumpEnd = null;
    }

    void Forget()
    {
        foreach (var record in records) record.LuaItem?.Dispose();
        records.Clear();
    }
}
