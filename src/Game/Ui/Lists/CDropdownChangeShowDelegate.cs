using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A row is chosen; text and picture are what the drop-down shows from then on.</summary>
public delegate void CDropdownChangeShowDelegate(int canIndex, string canTxt, Sprite? canSprite);
