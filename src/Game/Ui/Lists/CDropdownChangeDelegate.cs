namespace Tavrin.Ui;

/// <summary>Another choice was made.</summary>
public delegate void CDropdownChangeDelegate(int canIndex);
