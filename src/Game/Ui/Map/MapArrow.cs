/*
 * Draws one team member's marker from two pictures, of which ShowPointer leaves just one visible.
 * Place shows the badge at his true point, and PinToBorder puts the marker at the window's edge.
 * Death is final here: isDead is never cleared, and both methods heed it.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A team member on the map: a badge that turns with him, a pointer while he is outside the corner window, a skull once he is dead.</summary>
sealed class MapArrow(SceneObject arrow)
{
    readonly Image recInArrow = arrow.Node<Image>("inArrow"), recOutArrow = arrow.Node<Image>("outArrow");
    readonly Text recTxtIndex = arrow.Node<Text>("txtIndex");

    public UiRect recArrow { get; } = arrow.Rect!;
    public bool isDead { get; private set; }
    public Vector2 Point => recArrow.AnchoredPosition;

    /// <param name="index">His number, from 1.</param>
    public void Label(int index, bool isMyself)
    {
        recInArrow.Show(TeamPictures.getLabelSprite(index, EMarkSprite.Squ));
        recInArrow.Color = TeamPictures.TintOnMap(index, isMyself);
        recOutArrow.Show(TeamPictures.getLabelSprite(index, EMarkSprite.Tri));
        recInArrow.SceneObject.Node("recImgEyesight").Active = isMyself;
        recTxtIndex.Value = $"{index}";
    }

    public void Place(Vector2 point, float yaw)
    {
        recArrow.AnchoredPosition = point;
        // The skull stays upright, whatever yaw is passed.
        recInArrow.Transform.TurnTo(isDead ? 0 : -yaw);
        ShowPointer(false);
    }

    public void PinToBorder(Vector2 point, Vector2 outward)
    {
        recArrow.AnchoredPosition = point;
        recOutArrow.Transform.PointAlong(outward);
        // A dead member gets no pointer; his skull is shown at the border instead.
        ShowPointer(!isDead);
    }

    public void refreshTeammateDeathState()
    {
        isDead = true;
        recTxtIndex.SceneObject.Active = false;
        recInArrow.Show(TeamPictures.Named("siwang"));
        recInArrow.Color = Color.White;
        recInArrow.Transform.TurnTo(0);
        // Hides the badge's children, among them the eyesight picture that Label may have switched
        // on.
        foreach (var part in recInArrow.Transform.Children) part.SceneObject.Active = false;
    }

    void ShowPointer(bool isShown)
    {
        recOutArrow.SceneObject.Active = isShown;
        recInArrow.SceneObject.Active = !isShown;
    }
}
