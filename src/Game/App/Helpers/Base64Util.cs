using System.Text;

namespace Tavrin.App;

/// <summary>Texts to Base64 and back, in UTF-8 unless told otherwise.</summary>
public static class Base64Util
{
    public static string EncodeBase64(string source) => EncodeBase64(Encoding.UTF8, source);

    public static string EncodeBase64(Encoding encoding, string source) => Convert.ToBase64String(encoding.GetBytes(source));

    public static string DecodeBase64(string result) => DecodeBase64(Encoding.UTF8, result);

    /// <summary>Bytes that are no text in that encoding give back what came in.</summary>
    public static string DecodeBase64(Encoding encoding, string result)
    {
        var bytes = Convert.FromBase64String(result);
        try
        {
            return encoding.GetString(bytes);
        }
        catch (DecoderFallbackException)
        {
            return result;
        }
    }
}
