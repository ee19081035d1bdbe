namespace Tavrin.App;

/// <summary>Makes or fetches something for its caller.</summary>
public delegate R CallBackR<out R>();
