using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>What an outfit has on one part of the body. A default piece counts as nothing.</summary>
sealed class AvatarSlot(SceneObject slot)
{
    readonly Image _imgIcon = slot.Node<Image>("imgIcon");
    readonly SceneObject _imgDef = slot.Node("imgDef");

    public void render(int avatarId)
    {
        var row = Configs.Avatar.GetValueOrDefault(avatarId);
        var isShown = row != null && !BagModel.Instance.CheckAvatarShow((AvatarPartType)row.Part, row.ID);
        if (isShown) _imgIcon.Show(HudPictures.Path("avatarIcon", row!.Photo));
        _imgIcon.SceneObject.Active = isShown;
        _imgDef.Active = !isShown;
    }
}
