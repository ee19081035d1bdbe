namespace System.Runtime.CompilerServices;

/// <summary>Lets records compile for the older runtime that compiler plug-ins run on.</summary>
static class IsExternalInit;
