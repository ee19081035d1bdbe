using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

/// <summary>The battle's chat: a button that opens a panel of four tabs with a text field, and the team's newest lines over the HUD.</summary>
public sealed partial class CtrlUI_BattleTalkSubView : CtrlUI_Base
{
    const float CooldownSeconds = 2;
    /// <summary>From so few on, it is told how many letters the line still takes.</summary>
    const int FewLetters = 20;

    SceneObject m_SubViewTrs = null!, closeMark = null!, chatIcon = null!, keyHint = null!, lettersLeft = null!;
    Image cooldownMask = null!;
    Text cooldownText = null!;
    InputField typed = null!;
    Button sendButton = null!;
    float cooldownLength, cooldownLeft;

    /// <summary>Typed lines for which it is too soon.</summary>
    readonly Queue<string> waiting = [];

    static BattleTalkModel Model => BattleTalkModel.Instance;

    bool IsOpen => m_SubViewTrs.Active;

    public override void onCreate()
    {
        base.onCreate();
        Model.Init();
        m_SubViewTrs = Find("TalkSubView");
        closeMark = Find("chatBgBtn/Close");
        chatIcon = Find("chatBgBtn/chat1");
        keyHint = Find("chatBgBtn/Key");
        cooldownMask = Find<Image>("chatBgBtn/Mask");
        cooldownText = Find<Text>("chatBgBtn/Mask/Text");
        typed = m_SubViewTrs.Node<InputField>("SendMsg/InputField");
        sendButton = m_SubViewTrs.Node<Button>("SendMsg/SendBtn");
        lettersLeft = typed.SceneObject.Node("LettersLeft");
        CreateStrip();
        CreateTabs();

        UIEventListener.Get(Find("chatBgBtn")).onClick = _ => _OnClickChatBtn();
        m_SubViewTrs.Node<Button>("CloseBtn").Clicked.Add(Close);
        sendButton.Clicked.Add(_OnClickSendBtn);
        sendButton.Interactable = false;
        typed.Changed.Add(OnTyped);
        // The field answers its own Enter and Escape, after it has taken the letters of the same frame.
        typed.Submitted.Add(_ => SendOrClose());
        typed.Ended.Add(_ =>
        {
            if (Input.WasPressed(EKey.Escape)) Close();
        });
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Model.AddEventListener();
        Listen(Events.TEAM_MSG_SHOW_EVENT, _ShowTalkInfoMsg);
        Listen(Events.RESET_BATTLE_TALK_VIEW, _ => _SendMsgOnClickChatBtn());
        ListenToLists();
    }

    public override void onUpdate()
    {
        UpdateStrip();
        if (!Model.GetSendMsgBoo()) ShowCooldown(cooldownLeft - Time.Delta);
        else if (waiting.TryDequeue(out var line)) SendToTeam(line);
    }

    /// <summary>Whoever is writing ends his line, also if he dies meanwhile. The dead still talk to their team.</summary>
    public override void hideViewCompOnPlayerDied()
    {
        if (!typed.IsFocused) Close();
    }

    public override void onRemoveListener()
    {
        base.onRemoveListener();
        Model.RemoveEventListener();
    }

    public override void onDestory() => Model.Clear();

    /// <summary>Lets the next line wait for a while. The button counts the seconds.</summary>
    void SetMaskTime(float seconds)
    {
        if (player == null) return;
        cooldownLength = seconds;
        ShowCooldown(seconds);
    }

    void ShowCooldown(float secondsLeft)
    {
        cooldownLeft = secondsLeft;
        Model.SetSendMsgBoo(secondsLeft <= 0);
        cooldownMask.SceneObject.Active = secondsLeft > 0;
        keyHint.Active = secondsLeft <= 0;
        if (secondsLeft <= 0) return;
        cooldownMask.Fill = secondsLeft / cooldownLength;
        cooldownText.Value = $"{MathF.Ceiling(secondsLeft)}s";
    }

    void _OnClickChatBtn()
    {
        if (!Model.GetDragBoo()) SetOpen(!IsOpen);
    }

    public void Open() => SetOpen(true);

    void Close() => SetOpen(false);

    /// <summary>A phrase has been said.</summary>
    void _SendMsgOnClickChatBtn()
    {
        Close();
        SetMaskTime(CooldownSeconds);
    }

    void SetOpen(bool isOpen)
    {
        if (isOpen == IsOpen) return;
        m_SubViewTrs.Active = closeMark.Active = isOpen;
        chatIcon.Active = !isOpen;
        PlaceStrip();
        // He opens it to write, for which these two have no field yet.
        if (isOpen) ShowSubType(curSubType is BattleTalkSubType.Friend or BattleTalkSubType.Watch ? BattleTalkSubType.Quick : curSubType);
        // While it is open, one of the phrases names what the player looks at.
        EventCenter.fire(Events.Switch_Realtime_Show_Mark, isOpen);
        Log.log(isOpen ? "快捷标记：打开射线检测" : "快捷标记：关闭射线检测");
    }

    void OnTyped(string text)
    {
        sendButton.Interactable = !string.IsNullOrWhiteSpace(text);
        var left = typed.MaxLength - text.Length;
        lettersLeft.Active = left <= FewLetters;
        lettersLeft.Node<Text>("Number").Value = $"{left}";
    }

    void SendOrClose()
    {
        if (sendButton.IsUsable) _OnClickSendBtn();
        else Close();
    }

    void _OnClickSendBtn()
    {
        var text = typed.Text;
        typed.Text = "";
        if (curSubType != BattleTalkSubType.Friend)
        {
            waiting.Enqueue(text);
            Close();
        }
        else if (m_CurFriendTalkInfo is { m_PlayerUID: { } friend }) EventCenter.fire(Events.BATTLE_SEND_FRIEND_MSG, friend, text, canIsTriggerLuaBoo: true);
    }

    void SendToTeam(string text)
    {
        var line = BattleTalkManager.GetBattleTalkInfoFromPool();
        line.m_Type = TalkInfoType.TeamNormal;
        line.m_Content = Model.CheckStrFilter(Model.Fielter(text));
        line.m_PlayerNetId = CharacterManager.GetOwnNetId();
        EventCenter.fire(Events.CLIENT_SEND_TEAM_MSG, line, arg2: true);
        SetMaskTime(CooldownSeconds);
    }
}
