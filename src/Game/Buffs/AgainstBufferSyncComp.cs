namespace Tavrin.Buffs;

/// <summary>The buffs of a player in a battle of two teams: no cards, no active buff skill, and a death takes none away.</summary>
public sealed partial class AgainstBufferSyncComp : BufferSyncComp
{
    public override void onServerPlayerDied() { }

    protected override void createBufferServer() => bufferServer = new BufferPartServer(this, Core);
}
