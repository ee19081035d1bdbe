namespace Tavrin.Battle;

public sealed partial class CharConnectCtrlAgainst
{
    // Shell: sends nothing.
    public void Cmd_clientQuiteBattle() { }
}
