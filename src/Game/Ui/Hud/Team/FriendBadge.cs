using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A round badge with a friend's number, in his colour.</summary>
public sealed class FriendBadge : Component
{
    public Text Number = null!;

    /// <param name="number">From 1; 0 shows no badge.</param>
    public void Show(int number)
    {
        SceneObject.Active = number > 0;
        if (number == 0) return;
        Get<Image>()!.Show(TeamPictures.getLabelSprite(number, EMarkSprite.Squ));
        Number.Value = $"{number}";
    }
}
