using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The part of a member's card that is about the jump: whom he follows, and what the local player can ask of him.</summary>
public sealed class FollowRow
{
    const int TurnText = 400, FollowText = 402, CancelFollowText = 403;

    readonly uint netId;
    readonly SceneObject goOpt, recSandGlass;
    readonly Button btn1, btn2;
    readonly Text txt1, txt2, txtFollow;
    readonly Image imgFollow;
    eTeamStatus status1 = eTeamStatus.None, status2 = eTeamStatus.Invite;
    /// <summary>The button that the sand glass stands in for.</summary>
    Button? waiting;
    double waitEnd;

    public FollowRow(uint netId, SceneObject card)
    {
        this.netId = netId;
        goOpt = card.Node("goOpt");
        recSandGlass = card.Node("goOpt/recWait");
        btn1 = card.Node<Button>("goOpt/btn1");
        btn2 = card.Node<Button>("goOpt/btn2");
        txt1 = card.Node<Text>("goOpt/btn1/txt1");
        txt2 = card.Node<Text>("goOpt/btn2/txt2");
        imgFollow = card.Node<Image>("imgFollow");
        txtFollow = card.Node<Text>("imgFollow/txtFollow");
        btn1.Clicked.Add(() => btnFire(status1, btn1));
        btn2.Clicked.Add(Invite);
    }

    public void Refresh(bool isOpen)
    {
        goOpt.Active = isOpen;
        if (Time.Now >= waitEnd) EndWait();
    }

    /// <summary>He has been invited, and has not answered yet.</summary>
    public bool IsAsked => waiting == btn2;

    public bool CanBeInvited => status2 == eTeamStatus.Invite && !IsAsked;

    /// <summary>Whether one of the buttons can be pressed: who has jumped can be asked nothing more.</summary>
    public bool OffersAnything => status1 != eTeamStatus.InviteDirty || status2 != eTeamStatus.InviteDirty;

    /// <summary>Does nothing if he cannot be invited.</summary>
    public void Invite() => btnFire(status2, btn2);

    public void Offer(FollowOptions options)
    {
        (status1, status2) = options;
        Switch(btn1, txt1, status1);
        Switch(btn2, txt2, status2);
        if (status1 == eTeamStatus.InviteDirty) return;
        txt1.Value = LanguageUtil.GetDescTextByKey(status1 switch { eTeamStatus.Turn => TurnText, eTeamStatus.CancelFollow => CancelFollowText, _ => FollowText });
    }

    /// <param name="leader">Null if he follows nobody.</param>
    public void setPlayerStatus(PDetailInfo? leader)
    {
        imgFollow.SceneObject.Active = leader != null;
        if (leader == null) return;
        imgFollow.Show(TeamPictures.getLabelSprite(leader.index, EMarkSprite.Squ));
        txtFollow.Value = $"{leader.index}";
    }

    public void EndWait()
    {
        waiting?.SceneObject.Active = true;
        waiting = null;
        recSandGlass.Active = false;
    }

    static void Switch(Button button, Text label, eTeamStatus action)
    {
        button.Interactable = action != eTeamStatus.InviteDirty;
        label.Color = button.Interactable ? Color.White : Color.White.WithAlpha(0.4f);
    }

    void btnFire(eTeamStatus action, Button button)
    {
        if (action is eTeamStatus.Invite or eTeamStatus.Turn) sandGlassShowTime(button);
        if (action == eTeamStatus.Follow) EventCenter.fire(Events.PARACHUTING_FOLLOW, netId);
        else if (action == eTeamStatus.CancelFollow) EventCenter.fire(Events.PARACHUTING_CANCEL_FOLLOW, netId);
        else if (action == eTeamStatus.Invite) EventCenter.fire(Events.PARACHUTING_REQUEST_INVITE, netId);
        else if (action == eTeamStatus.Turn) EventCenter.fire(Events.PARACHUTING_REQUEST_TRANSFER, netId);
    }

    void sandGlassShowTime(Button button)
    {
        EndWait();
        waiting = button;
        waitEnd = Time.Now + FollowHint.ShownSeconds;
        button.SceneObject.Active = false;
        recSandGlass.Active = true;
        recSandGlass.Rect!.AnchoredPosition = button.SceneObject.Rect!.AnchoredPosition;
    }
}
