/*
 * Runs the speaker's button: its box lets the player choose whom to hear and switch single team
 * mates on or off. Choices go to the model, and the display is then read back from it, by
 * ShowListening for the buttons and icon and by _RefreshTeamBtnBox for the mates. A slot, counted
 * from 0, is at once the index of a row, the key of a member and the key of his voice setting.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

// The speaker's button with its box.
public sealed partial class CtrlUI_TalkSubView
{
    const float BoxHeightWithMates = 241.5f, BoxHeightAlone = 92.1f;
    const int TeamSlots = 4;

    /// <summary>In the order of <see cref="ListenerType"/>.</summary>
    static readonly string[] listenButtonNames = ["BtnBox/AllSoundBtn", "BtnBox/TeamSoundBtn", "BtnBox/SoundMuteBtn"];

    /// <summary>The slots of the other team mates.</summary>
    readonly List<int> _TeamNumList = [];
    /// <summary>
    /// The width stays at 270; only the height is changed, to suit a team or a lone player.
    /// </summary>
    Vector2 _SaveVector2 = new(270, BoxHeightWithMates);
    SceneObject soundButton = null!, soundBox = null!, _SoundDesc1 = null!, _SoundDesc2 = null!;
    SceneObject _SoundCloseImg = null!, _SoundAllImg = null!, _SoundTeamImg = null!, _SoundBanImg = null!;
    SceneObject[] listenButtons = [], mateRows = [];

    void FindSound()
    {
        soundButton = Find("SoundBtn");
        _SoundCloseImg = ChildOf(soundButton, 0);
        _SoundAllImg = ChildOf(soundButton, 1);
        _SoundTeamImg = ChildOf(soundButton, 2);
        _SoundBanImg = ChildOf(soundButton, 3);
        soundBox = soundButton.Node("SoundBox");
        _SoundDesc1 = soundBox.Node("desc1");
        _SoundDesc2 = soundBox.Node("desc2");
        listenButtons = Array.ConvertAll(listenButtonNames, name => soundBox.Node(name));
        // The nodes count from 1 and the slots from 0, so Team1 is the row of slot 0.
        mateRows = [.. Enumerable.Range(1, TeamSlots).Select(row => soundBox.Node($"SliderBox/Team{row}"))];
    }

    void ShowListening()
    {
        Highlight(listenButtons, (int)Model.m_ListenerType);
        ListenerType? icon = soundBox.Active ? null : Model.m_ListenerType;
        _SoundCloseImg.Active = soundBox.Active;
        _SoundAllImg.Active = icon == ListenerType.ALL_LISTENER;
        _SoundTeamImg.Active = icon is ListenerType.TEAM_LISTENER or ListenerType.MUTE;
        _SoundBanImg.Active = icon == ListenerType.MUTE;
    }

    void ShowSoundBox(bool isOpen)
    {
        soundBox.Active = isOpen;
        ShowListening();
        if (isOpen) _RefreshTeamBtnBox();
    }

    void _OnClickSoundBtn()
    {
        // Closed first, so that the two boxes are never open together.
        ShowMicrophoneBox(false);
        ShowSoundBox(!soundBox.Active);
    }

    void ChooseListening(ListenerType type)
    {
        Model.ChooseListening(type);
        ShowSoundBox(false);
    }

    void SwitchMate(int slot)
    {
        // The slot is the index of the clicked row. It needs an entry in the dictionary, whose
        // value is turned round.
        Model.SetListenOtherVoice(slot, !Model.GetTeamVoiceDic()[slot]);
        _RefreshTeamBtnBox();
    }

    void _RefreshTeamBtnBox()
    {
        var team = Model.GetTeamData();
        // The team's data counts the player too, so one entry means that he is alone.
        var hasMates = team.Count > 1;
        _SoundDesc1.Active = _SoundDesc2.Active = hasMates;
        _SaveVector2.Y = hasMates ? BoxHeightWithMates : BoxHeightAlone;
        soundBox.Rect!.Size = _SaveVector2;

        _TeamNumList.Clear();
        // In a team with Num 0, 1 and 2 where the player is 1, the list becomes 0 and 2: the first
        // and third rows show, labelled 1 and 3.
        if (hasMates) _TeamNumList.AddRange(team.Values.Where(static member => member.PlayerID != TalkRealTimeMgr.PlayerId).Select(static member => member.Num));
        var isHeard = Model.GetTeamVoiceDic();
        foreach (var (slot, row) in mateRows.Index())
        {
            row.Active = _TeamNumList.Contains(slot);
            // A hidden row may have no member behind it, so the lookups below are only for slots
            // in the list.
            if (!row.Active) continue;
            row.Node("Close").Active = !isHeard[slot];
            row.Node<Text>("Window/Name").Value = $"{slot + 1}  {team[slot].Name}";
        }
    }
}
