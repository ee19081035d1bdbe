/*
 * Turns text into bytes and back, as UTF-8 or Base64, copies ranges of bytes, and makes SHA-1
 * hashes as hex text.
 */
using System.Security.Cryptography;
using System.Text;
using Tavrin.Scripting;

namespace Tavrin.App;

public static partial class Util
{
    public static byte[] Utf8ToByte(string text) => Encoding.UTF8.GetBytes(text);

    /// <summary>
    /// Bytes that are not valid UTF-8 become U+FFFD, so arbitrary data doesn't survive the way
    /// back; Base64 keeps it.
    /// </summary>
    public static string ByteToUtf8(byte[] bytes) => Encoding.UTF8.GetString(bytes);

    public static string EncodeBase64(byte[] bytes) => Convert.ToBase64String(bytes);

    public static string EncodeBase64ForLua(byte[] bytes) => Convert.ToBase64String(bytes);

    /// <summary>
    /// Wraps the decoded bytes in a buffer, where DecodeByteForLua returns the bare array. Text
    /// that is not Base64 throws a FormatException in both.
    /// </summary>
    public static ScriptByteBuffer DecodeBase64(string text) => new(Convert.FromBase64String(text));

    public static byte[] DecodeByteForLua(string text) => Convert.FromBase64String(text);

    public static void ArrayCopy(byte[] source, long sourceIndex, byte[] target, long targetIndex, long count) =>
        Array.Copy(source, sourceIndex, target, targetIndex, count);

    /// <summary>40 hex digits in capitals.</summary>
    public static string EncryptToSHA1(string text) => Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Signs a login: the hash of the data, the login salt and a text that is new each time.</summary>
    public static string EncryptToSHA1ForLogin(byte[] data, string unique) =>
        Convert.ToHexString(SHA1.HashData([.. data, .. Encoding.UTF8.GetBytes(LobbySettings.Instance.Salt + unique)]));
}
