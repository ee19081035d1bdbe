namespace Tavrin.Social;

/// <summary>How a login ended.</summary>
public enum LoginStatus
{
    LOGIN_SUCCESS = 0,
    LOGIN_CANCEL = 1,
    LOGIN_FAILED = 2,
    LOGIN_ERROR = 3,
}
