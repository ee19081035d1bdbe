using System.Security.Cryptography;
using System.Text;
using Tavrin.Engine;

namespace Tavrin.App;

public static partial class FileUtil
{
    /// <summary>Encrypts with AES. The password is the key, so it has 16, 24 or 32 bytes.</summary>
    public static byte[] AesEncrypt(byte[] value, string password)
    {
        using var aes = CreateAes(password, out var start);
        return aes.EncryptCbc(value, start);
    }

    public static byte[] AesDecrypt(byte[] value, string password)
    {
        using var aes = CreateAes(password, out var start);
        return aes.DecryptCbc(value, start);
    }

    /// <summary>Small hexadecimal digits, as all digests here; empty after an error.</summary>
    public static string sha256(string str) => Digest(() => SHA256.HashData(Encoding.UTF8.GetBytes(str)), "sha256()", ELogLevel.Info);

    public static string sha256File(string path) => Digest(() => HashFile(path, SHA256.HashData), "sha256File()", ELogLevel.Info);

    public static string md5(string source) => Digest(() => MD5.HashData(Encoding.UTF8.GetBytes(source)), "md5()", ELogLevel.Info);

    public static string md5file(string file) => Digest(() => HashFile(file, MD5.HashData), "md5file()", ELogLevel.Error);

    public static string md5buff(byte[] buffs) => Digest(() => MD5.HashData(buffs), "md5file()", ELogLevel.Info);

    /// <summary>
    /// The first bytes of the key are the start vector as well: scripts hold data in this form. Whoever encrypts
    /// something new uses a random one.
    /// </summary>
    static Aes CreateAes(string password, out ReadOnlySpan<byte> start)
    {
        var key = Encoding.UTF8.GetBytes(password);
        var aes = Aes.Create();
        aes.Key = key;
        start = key.AsSpan(0, 16);
        return aes;
    }

    static byte[] HashFile(string path, Func<Stream, byte[]> hash)
    {
        using var file = File.Open(path, FileMode.Open, FileAccess.Read, FileShare.Read);
        return hash(file);
    }

    static string Digest(Func<byte[]> hash, string name, ELogLevel level)
    {
        try
        {
            return Convert.ToHexStringLower(hash());
        }
        catch (Exception error)
        {
            var line = $"{name} fail, error:{error.Message}";
            if (level == ELogLevel.Error) EngineLog.Error(line);
            else EngineLog.Info(line);
            return "";
        }
    }
}
