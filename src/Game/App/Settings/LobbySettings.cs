using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>What a build sets for its logins. Unlike <see cref="ClientConfig"/>, it is neither logged nor shown to the scripts.</summary>
[Saved]
public sealed class LoginSettings : Asset
{
    /// <summary>Part of each login's signature: 16 characters of the Base64 alphabet, which the login service knows too.</summary>
    public string Salt = "";

    static LoginSettings? instance;

    static LoginSettings() => Statics.OnReset(() => instance = null);

    public static LoginSettings Instance => instance ??= Assets.LoadBuiltIn<LoginSettings>(nameof(LoginSettings)) ?? new LoginSettings();
}
