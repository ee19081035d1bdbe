using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Character;

// Enemies whom a buff shows on his maps. The server says for how long; his client counts down and says when it is over.
public sealed partial class CharacterDataOwner
{
    /// <summary>The value is milliseconds times this, plus a last digit that flips, so that an equal time is a change too.</summary>
    const int ExposureScale = 10;

    readonly Dictionary<uint, float> _AddSeePlayerDic = [];
    readonly Dictionary<uint, float> _SeePlayerDic = [];
    readonly List<uint> _SeePlaerList = [];
    readonly List<uint> _RemoveList = [];

    /// <summary>Server: exposes an enemy to him, for some milliseconds from now.</summary>
    public void ChangePlayerSeeDic(uint netId, int time)
    {
        var flips = playerSeeDic.TryGetValue(netId, out var old) && old % ExposureScale == 0;
        playerSeeDic[netId] = (time * ExposureScale) + (flips ? 1 : 0);
    }

    public void RemovePlayerSeeDic(uint netId)
    {
        if (playerSeeDic.Remove(netId)) EventCenter.fire(Events.BUFFER_ON_REMOVE_GIVE_BUFF, NetId, netId);
    }

    static void _ShowPlayerPos(uint netId, float seconds)
    {
        if (CharacterManager.GetCharacterClient(netId) is not { } enemy || enemy.StateComp.CheckCurState(EStateType.Died)) return;
        EventCenter.fire(Events.MAP_SHOW_PLAYER_POSITION, seconds, netId);
        Log.log($"展示敌人位置 敌人ID = {netId} , 敌人位置 = {enemy.Transform.Position}");
    }

    void _SeePlayerChangeCB(EDictionaryChange change, uint netId, int value)
    {
        if (change is EDictionaryChange.Remove or EDictionaryChange.Clear) return;
        var seconds = value / (1000 * ExposureScale);
        _AddSeePlayerPosTimer(netId, seconds);
        Log.log($"添加了一个暴露对象，对象ID = {netId}计时 = {seconds}");
    }

    void _AddSeePlayerPosTimer(uint netId, int seconds) => _AddSeePlayerDic[netId] = seconds;

    void CountExposuresDown()
    {
        foreach (var (netId, seconds) in _AddSeePlayerDic)
        {
            if (!_SeePlayerDic.ContainsKey(netId)) _SeePlaerList.Add(netId);
            _SeePlayerDic[netId] = seconds;
            _ShowPlayerPos(netId, seconds);
        }
        _AddSeePlayerDic.Clear();

        foreach (var netId in _SeePlaerList)
        {
            _SeePlayerDic[netId] -= Time.Delta;
            if (_SeePlayerDic[netId] <= 0) _RemoveList.Add(netId);
        }
        foreach (var netId in _RemoveList) _RemoveSeePlaerDic(netId);
        _RemoveList.Clear();
    }

    void _RemoveSeePlaerDic(uint netId)
    {
        _SeePlayerDic.Remove(netId);
        _SeePlaerList.Remove(netId);
        Core.SyncNetComp.Cmd_RemoveSeePlayerDic(netId);
        Log.log($"移除一个敌人展示位置：{netId}");
    }

    void ForgetExposures()
    {
        _AddSeePlayerDic.Clear();
        _SeePlayerDic.Clear();
        _SeePlaerList.Clear();
        _RemoveList.Clear();
    }
}
