using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ui;

/// <summary>Asks the local player to follow a team mate, or to take the lead from him. Left alone, he follows, but does not lead.</summary>
public sealed class FollowHint
{
    const int InviteText = 404, TransferText = 405, RefuseText = 414, SecondsText = 135;
    /// <summary>For so long, whoever has asked waits for the answer.</summary>
    public const int ShownSeconds = 5;
    /// <summary>For so long nobody asks again, if he wishes.</summary>
    const int RefuseSeconds = 10;

    readonly SceneObject recHint;
    readonly Image imgIndex;
    readonly Text txtIndex, txtName, txtContent, txtLeftTime1, txtLeftTime2, txtRefuse;
    readonly Toggle toggle;
    uint inviteOrTransferId;
    eTeamStatus myStatus;
    int leftTime;
    double shownAt, refusesUntil;

    public bool IsOpen => recHint.Active;

    public FollowHint(SceneObject hint)
    {
        recHint = hint;
        imgIndex = hint.Node<Image>("txtName/imgIndex");
        txtIndex = hint.Node<Text>("txtName/txtIndex");
        txtName = hint.Node<Text>("txtName");
        txtContent = hint.Node<Text>("txtContent");
        txtLeftTime1 = hint.Node<Text>("btnAgree/txtLeftTime1");
        txtLeftTime2 = hint.Node<Text>("btnCancel/txtLeftTime2");
        toggle = hint.Node<Toggle>("Toggle");
        txtRefuse = hint.Node<Text>("Toggle/label");
        hint.Node<Button>("btnAgree").Clicked.Add(onAgree);
        hint.Node<Button>("btnCancel").Clicked.Add(onCancel);
    }

    /// <param name="kind"><c>Invite</c> or <c>Turn</c>.</param>
    public void Receive(PDetailInfo sender, eTeamStatus kind)
    {
        if (Time.Now < refusesUntil) return;
        if (IsOpen) Answer(sender.netId, kind, ResponseType.Busy);
        else setHintInfo(sender, kind);
    }

    public void Refresh()
    {
        if (!IsOpen) return;
        var seconds = ShownSeconds - (int)(Time.Now - shownAt);
        if (seconds == leftTime) return;
        var isLastTick = leftTime > 1 && seconds <= 1;
        leftTime = seconds;
        txtLeftTime1.Value = txtLeftTime2.Value = $"{seconds}{LanguageUtil.GetDescTextByKey(SecondsText)}";
        if (isLastTick && myStatus == eTeamStatus.Invite) Answer(inviteOrTransferId, myStatus, ResponseType.Agree);
        if (seconds <= 0) Close();
    }

    public void Close() => recHint.Active = false;

    /// <summary>What he asked for has come about.</summary>
    /// <param name="kind">Null for whatever he has asked.</param>
    public void CloseIfFrom(uint sender, eTeamStatus? kind = null)
    {
        if (inviteOrTransferId == sender && (kind ?? myStatus) == myStatus) Close();
    }

    static void Answer(uint sender, eTeamStatus kind, ResponseType answer) =>
        EventCenter.fire(kind == eTeamStatus.Invite ? Events.PARACHUTING_RESPONSE_INVITE : Events.PARACHUTING_RESPONSE_TRANSFER, sender, answer);

    void setHintInfo(PDetailInfo sender, eTeamStatus kind)
    {
        inviteOrTransferId = sender.netId;
        myStatus = kind;
        shownAt = Time.Now;
        leftTime = int.MaxValue;
        recHint.Active = true;
        txtLeftTime1.SceneObject.Active = kind == eTeamStatus.Invite;
        txtLeftTime2.SceneObject.Active = kind != eTeamStatus.Invite;
        txtContent.Value = LanguageUtil.GetDescTextByKey(kind == eTeamStatus.Invite ? InviteText : TransferText).Trim();
        imgIndex.Show(TeamPictures.getLabelSprite(sender.index, EMarkSprite.Squ));
        txtIndex.Value = $"{sender.index}";
        txtName.Value = sender.Name;
        txtRefuse.Value = LanguageUtil.DescTextWithNumber(RefuseText, RefuseSeconds);
        toggle.IsOn = false;
        Refresh();
    }

    void onAgree()
    {
        Log.log("发射同意请求", inviteOrTransferId, myStatus);
        Close();
        Answer(inviteOrTransferId, myStatus, ResponseType.Agree);
    }

    void onCancel()
    {
        Close();
        Answer(inviteOrTransferId, myStatus, ResponseType.Cancel);
        if (toggle.IsOn) refusesUntil = Time.Now + RefuseSeconds;
    }
}
