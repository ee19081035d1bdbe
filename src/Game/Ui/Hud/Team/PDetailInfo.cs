using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

/// <summary>A member's card in the team panel, and the mark over his head.</summary>
public sealed partial class PDetailInfo
{
    const int Female = 2;

    static readonly Vector3 offsetTest = new(0, 2, 0), offsetDiedTest = new(0, 0.5f, 0);
    static readonly Color deadName = Color.Of("#9AA5AD");

    readonly Text txtName, txtName3d, txtSeq3d, txtDis3d;
    readonly Image imgHead, colorBg, imgStatus, imgStatus3d;
    readonly Slider slider;
    readonly SceneObject recStatus, imgFlag, imgVoice, imgMark3d;
    readonly UiRect recMark, recDir3d;
    /// <summary>The name is its widest part.</summary>
    readonly float markHalfWidth;
    int playerStatus = MemberStates.None;
    bool hasHead;

    public PDetailInfo(TeamData member, SceneObject card, SceneObject mark)
    {
        go = card;
        netId = member.NetId;
        playerId = member.PlayerID;
        index = member.Num + 1;
        txtName = card.Node<Text>("txtName");
        imgHead = card.Node<Image>("imgHead");
        slider = card.Node<Slider>("slider");
        colorBg = card.Node<Image>("slider/FillArea/colorBg");
        recStatus = card.Node("recStatus");
        imgStatus = card.Node<Image>("recStatus/imgStatus");
        imgFlag = card.Node("imgFlag");
        imgVoice = card.Node("imgVoice");
        Following = new FollowRow(netId, card);
        recMark = mark.Rect!;
        recDir3d = mark.Node("dir").Rect!;
        imgMark3d = mark.Node("imgMark");
        imgStatus3d = mark.Node<Image>("imgStatus");
        txtName3d = mark.Node<Text>("txtName");
        txtSeq3d = mark.Node<Text>("txtSeq");
        txtDis3d = mark.Node<Text>("txtDis");

        card.Node<Image>("imgBg").Show(TeamPictures.getLabelSprite(index, EMarkSprite.Rec));
        imgFlag.Get<Image>()!.Show(TeamPictures.getLabelSprite(index, EMarkSprite.Mark));
        imgMark3d.Get<Image>()!.Show(TeamPictures.getLabelSprite(index, EMarkSprite.Squ));
        card.Node<Text>("txtSeq").Value = txtSeq3d.Value = $"{index}";
        txtName3d.Value = member.Name ?? "";
        txtName.SetShortened(Name);
        markHalfWidth = MathF.Max(HudTile.MarkHalfWidth, txtName3d.PreferredWidth / 2);
        // After a reconnect he may be in the middle of a sentence.
        ShowSpeaking(TalkRealTimeMgr.instance.IsSpeaking(playerId));
        card.Active = true;
    }

    /// <summary>The card.</summary>
    public SceneObject go { get; }
    public uint netId { get; }
    public string? playerId { get; }

    /// <summary>His number, from 1.</summary>
    public int index { get; }

    public string Name => txtName3d.Value;

    public FollowRow Following { get; }

    public void ShowFlag(bool isSet) => imgFlag.Active = isSet;

    public void ShowSpeaking(bool isSpeaking) => imgVoice.Active = isSpeaking;

    public void Destroy()
    {
        go.Destroy();
        recMark.SceneObject.Destroy();
    }

    /// <summary>The card of a member whose character is not here stays as it is.</summary>
    /// <param name="local">The local player, or the watched one.</param>
    public void refreshOnePerson(CharacterNetCore? local, Camera? camera)
    {
        var member = CharacterManager.GetCharacterClient(netId);
        recMark.SceneObject.Active = member != null && local != null && camera is { Enabled: true } && member != local;
        if (member == null) return;
        var data = member.CharData;
        var state = member.StateComp.CurStateType;
        var subState = member.StateComp.CurSubStateType;
        var isDead = state == EStateType.Died;
        if (recMark.SceneObject.Active) SetTeamPlayerFlagPosTest(member.Transform.Position, isDead, local!.Transform.Position, camera!);

        if (!hasHead && data.curSex == Female) imgHead.Show(TeamPictures.Named("nv"));
        hasHead = true;
        var mostHealth = data.maxHealth + data.extraHealth;
        slider.Value = mostHealth > 0 ? data.currentHealth / mostHealth : 0;
        colorBg.Color = color.OfHealth(slider.Value, isDowned: subState == ESubStateType.Weak);
        txtName.Color = isDead ? deadName : member == local ? UiLook.Accent : Color.White;
        ShowState(MemberStates.getNewestPlayerState(data.isOffline, state, subState));
    }

    void ShowState(int code)
    {
        if (code == playerStatus) return;
        playerStatus = code;
        var hasIcon = code != MemberStates.None;
        recStatus.Active = imgStatus3d.SceneObject.Active = hasIcon;
        txtSeq3d.SceneObject.Active = !hasIcon;
        ShowSpeaking(code != MemberStates.Offline && TalkRealTimeMgr.instance.IsSpeaking(playerId));
        if (!hasIcon) return;
        imgStatus.Show(MemberStates.IconOf(code));
        imgStatus3d.Sprite = imgStatus.Sprite;
    }

    void SetTeamPlayerFlagPosTest(Vector3 feet, bool isDead, Vector3 viewer, Camera camera)
    {
        var place = ScreenMark.Of(feet + (isDead ? offsetDiedTest : offsetTest), feet - viewer, camera);
        var mark = recMark.AnchoredPosition = HudTile.PlaceMark(place.Pixel, markHalfWidth);
        // At the window's side his name is whole, though it no longer stands in the middle.
        var name = Math.Clamp(mark.X, markHalfWidth, Canvas.Size.X - markHalfWidth) - mark.X;
        txtName3d.Rect.AnchoredPosition = txtName3d.Rect.AnchoredPosition with { X = name };
        txtDis3d.Value = Metres.Label(Vector3.Distance(feet, viewer));
        txtName3d.SceneObject.Active = !place.IsAtEdge;
        recDir3d.SceneObject.Active = place.IsAtEdge;
        if (place.IsAtEdge) recDir3d.PointAlong(place.Beyond);
    }
}
