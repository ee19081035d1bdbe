/*
 * Passes a friend's chat message straight into the channel of the receiver's visitor. PassOn runs
 * within Answer while LobbyServer holds state.Gate, and the receiver's own connection loop later
 * reads the notice and sends it.
 */
using System.Threading.Channels;
using Google.Protobuf;
using Md;
using Tavrin.Social;
using TcpSocket.Proto;

namespace Tavrin.Services.Lobby;

// Messages from one player to another. None is kept: they reach only him who is online.
sealed partial class LobbyVisitor
{
    /// <summary>
    /// When a slow client has this many unread, TryWrite returns false and the sender is refused;
    /// nothing blocks or is dropped silently.
    /// </summary>
    const int MostWaitingNotices = 64;

    readonly Channel<CmdPacket> notices = Channel.CreateBounded<CmdPacket>(MostWaitingNotices);

    /// <summary>What this connection is to be told unasked.</summary>
    public ChannelReader<CmdPacket> Notices => notices.Reader;

    SendChatMessageRsp PassOn(SendChatMessage wish)
    {
        var sender = Player;
        if (wish.Message is not { ChatType: CHAT_TYPE.Friend, MsgBody.IsEmpty: false } sent) throw new LobbyRefusal(STATUS_CODE.ErrValidate);
        // Built anew, so sender, id and time come from the lobby and not from the client.
        var message = new ChatMessage
        {
            MsgId = Guid.NewGuid().ToString("N"),
            ChatType = CHAT_TYPE.Friend,
            FromUserId = sender.Id,
            ToUserId = sent.ToUserId,
            MsgBody = ByteString.CopyFromUtf8(ChatText.Shortened(sent.MsgBody.ToStringUtf8())),
            SendTime = state.Date.ToUnixTimeSeconds(),
        };
        var notice = new CmdPacket
        {
            Head = new PkgHead { Cmd = (uint)GAME_CMD.Noticechatmessage, Options = { ["Name"] = sender.Profile.Name } },
            Body = new NoticeChatMessage { Message = message }.ToByteString(),
        };
        // An unknown id, an absent player and a full channel all get the same refusal.
        if (state.Players.GetValueOrDefault(sent.ToUserId)?.Visitor is not { } receiver || !receiver.notices.Writer.TryWrite(notice))
            throw new LobbyRefusal(STATUS_CODE.ErrCommon, "That player cannot be reached.");
        return new SendChatMessageRsp { MsgId = message.MsgId };
    }
}
