namespace Tavrin.Content;

/// <summary>A pack that an update has to download: from where, and to where.</summary>
public sealed record UpdateItem(BundleUnitModel bundleData, string remoteBundlePath, string localBundlePath);
