/*
 * Numbers android and ios from 1, so the default 0 names neither.
 */
namespace Tavrin.Content;

public enum EPhoneOs { android = 1, ios = 2 }
