/*
 * Declares the equipment nodes with empty methods, so that calls to them compile and do nothing; a
 * node holds only its slot and its character.
 */
using Tavrin.Character;

namespace Tavrin.Items;

// Shell: the equipment nodes. Delete this file when the real classes come.
public class CharEqpNodeBase
{
    public CharEqpItemType EqpType { get; set; }
    /// <summary>
    /// The null! only quiets the compiler: CharCore is null until whoever makes the node sets it.
    /// </summary>
    public CharacterNetCore CharCore { get; set; } = null!;
    public void OnCreate() { }
    public void OnEqpAdd(CharEqpItemBase itemData) { }
    public void OnEqpChange(CharEqpItemBase itemData) { }
    public void OnRemove(CharEqpItemBase? itemData) { }
    public void OnChangeAlpha(float alpha) { }
    public void OnDestory() { }
}

public sealed class CharEqpNodeArmor : CharEqpNodeBase;

public sealed class CharEqpNodeGuanmu : CharEqpNodeBase;

public sealed class CharEqpNodeGrenade : CharEqpNodeBase;

public sealed class CharEqpNodeGun : CharEqpNodeBase;

public sealed class CharEqpNodeSlot : CharEqpNodeBase;
