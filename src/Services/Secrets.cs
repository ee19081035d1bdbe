using System.Security.Cryptography;

namespace Tavrin.Services;

static class Secrets
{
    /// <summary>128 random bits: a session, a token, a key, an id that nobody can guess.</summary>
    public static string New() => RandomNumberGenerator.GetHexString(32, lowercase: true);
}
