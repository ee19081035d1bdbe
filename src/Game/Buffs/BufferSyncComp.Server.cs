using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Buffs;

public partial class BufferSyncComp
{
    const int BlinkBuff = 60121208;

    protected BufferPartServer? bufferServer;

    public readonly List<int> roleSkillArr = [];
    readonly List<int> roleBufferArr = [];
    bool isFirstUseBoo = true;
    double activeSkillReadyAt;

    /// <summary>Server: notes his cards, before the object is spawned.</summary>
    public void Init(CreatePlayerMessage data)
    {
        roleSkillArr.AddRange(data.CardSkillArr ?? []);
        foreach (var id in roleSkillArr)
        {
            if (Configs.RoleSkills.GetValueOrDefault(id) is { IsActSkill: 0 } passive) roleBufferArr.Add(passive.BuffId);
        }
    }

    public override void onServerInit()
    {
        SyncMode = ESyncMode.Owner;
        base.onServerInit();
        createBufferServer();
    }

    public override void onServerClear()
    {
        base.onServerClear();
        bufferServer?.OnDestory();
        bufferServer = null;
    }

    public override void onServerPlayerDied() => ResetAllActiveBuff();

    public override void onServerWatchSelfPlayerAdd(uint soulNetId)
    {
        if (CharacterManager.GetCharacterSoulServer(soulNetId) is not { } soul) return;
        soul.SyncBufferDataFirst(bufferList, activeBufferList);
        soul.SyncCardSkillDataFirst(roleSkillArr);
    }

    /// <summary>Gives him a row of Buff_Data. One that he holds already only gets its time anew.</summary>
    /// <param name="bid">The row.</param>
    /// <param name="giver">The character whose work it is, and whose kill, should he die of it; 0 for nobody's.</param>
    public void ServerDoAddBuffer(int bid, uint giver = 0)
    {
        if (!ServerOff()) bufferServer?.AddBuffer(bid, giver);
    }

    public void ServerDoRemoveBuffer(int bid)
    {
        if (!ServerOff()) removeBufferServerFunc(bid);
    }

    public bool CheckHasBufferServer(int bid) => !ServerOff() && bufferServer?.FindBufferItem(bid) != null;

    public void removeBufferServerFunc(int bid) => bufferServer?.RemoveBuffer(bid);

    /// <summary>Server: removes all his buffs.</summary>
    public void ResetAllActiveBuff() => bufferServer?.RemoveAllBuffer();

    /// <summary>Server: he drops a whole stack. What a buff made of it does not go with it.</summary>
    public void OnItemDrop(Item item)
    {
        var buff = bufferServer?.TotalBuffer.FirstOrDefault(static buff => BufferCommon.IsChangeBuffer(buff.bufferId));
        (buff?.GetBufferEffect(BEffectType.explosiveMaster) as BufferExplosiveMaster)?.Reset(item);
    }

    /// <summary>Server: uses the active buff skill, unless he is dead, on an egg, or it cools down.</summary>
    public void useSkill()
    {
        if (Core.CharDataOwner.CheckIsDie() || Core.CharDataOwner.isMounting || Time.Now < activeSkillReadyAt) return;
        var isFirst = isFirstUseBoo && BattleHelper.GetNetManager<BattleManager>()?.StateManager.CurrState != eGameState.GameStatePreBattle;
        if (isFirst) isFirstUseBoo = false;
        activeSkillReadyAt = Time.Now + (isFirst ? activeSkillFirstCoolTime : activeSkillCoolTime) / 1000.0;
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_USE_SKILL, NetId);
        TargetRpc_useSkillSuccess(Core.PlayedBy, isFirst);
        Rpc_UseSkillSuccess(activeSkillBufferId);
    }

    /// <summary>Server: the active buff skill is ready again.</summary>
    public void resetActiveSkillTimeRefresh() => activeSkillReadyAt = 0;

    public void AddBufferToSyncList(int id)
    {
        if (bufferList.Contains(id)) return;
        bufferList.Add(id);
        ForeachAllWatchSelfPlayer(id, static (soul, buff) => soul.bufferList.Add(buff));
    }

    public void RemoveBufferFromSyncList(int id)
    {
        if (bufferList.Remove(id)) ForeachAllWatchSelfPlayer(id, static (soul, buff) => soul.bufferList.Remove(buff));
        RemoveActiveBufferFromSyncList(id);
    }

    public void AddActiveBufferToSyncList(int id)
    {
        if (activeBufferList.Contains(id)) return;
        activeBufferList.Add(id);
        ForeachAllWatchSelfPlayer(id, static (soul, buff) => soul.activeBufferList.Add(buff));
    }

    public void RemoveActiveBufferFromSyncList(int id)
    {
        if (activeBufferList.Remove(id)) ForeachAllWatchSelfPlayer(id, static (soul, buff) => soul.activeBufferList.Remove(buff));
    }

    /// <summary>Its time begins anew, and so does that of its icon.</summary>
    public void ResendActiveBuffer(int id)
    {
        Resend(activeBufferList, id);
        ForeachAllWatchSelfPlayer(id, static (soul, buff) => Resend(soul.activeBufferList, buff));

        static void Resend(SyncedList<int> active, int buff)
        {
            if (active.IndexOf(buff) is >= 0 and var index) active.Resend(index);
        }
    }

    protected virtual void createBufferServer()
    {
        bufferServer = new BufferPartServer(this, Core);
        foreach (var id in roleBufferArr) ServerDoAddBuffer(id);
        activeSkillBufferId = BlinkBuff;
        if (ConfigHelper.getBufferItemCfg(BlinkBuff) is not { } row) return;
        activeSkillFirstCoolTime = row.FirstCD;
        activeSkillCoolTime = row.SkillCD;
    }

    protected override void OnFrame() => bufferServer?.OnUpdate();

    [Command]
    void OnCmd_useActiveSkill() => useSkill();
}
