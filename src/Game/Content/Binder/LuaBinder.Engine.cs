/*
 * Lists the engine types that scripts can use and registers them in two ways. Bind calls
 * BindEngine, which registers the main list at once under the module "Engine" and hands the seldom
 * used types over for lazy registration. Moving a type from one list to the other therefore
 * changes the name under which scripts reach it. The vectors and the quaternion come from
 * System.Numerics, yet they belong to the module "Engine" like the rest.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    /// <summary>The module "Engine".</summary>
    static readonly Type[] engine =
    [
        // Scene
        typeof(SceneObject), typeof(Component), typeof(Transform), typeof(UiRect), typeof(Scene), typeof(Scenes), typeof(Operation), typeof(Asset),
        // Program, machine and time
        typeof(Application), typeof(FrameLoop), typeof(Device), typeof(DeviceStore), typeof(EStoreFault), typeof(Screen), typeof(Time), typeof(Assets), typeof(WebRequest), typeof(Input), typeof(EKey),
        // Numbers
        typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion), typeof(Rect), typeof(Color), typeof(Maths), typeof(Randoms),
        // Drawing
        typeof(Camera), typeof(EClear), typeof(Light), typeof(Renderer), typeof(LineRenderer), typeof(TrailRenderer), typeof(ParticleSystem), typeof(Material),
        typeof(Shader), typeof(Texture), typeof(Sprite), typeof(VideoPlayer), typeof(Quality), typeof(Atmosphere),
        // Sound
        typeof(AudioSource), typeof(AudioClip), typeof(AudioMixer),
        // Animation
        typeof(Animator), typeof(AnimatorController), typeof(StateInfo), typeof(Tweens), typeof(Tween), typeof(EEase), typeof(ELoop),
        // Widgets and layout
        typeof(Canvas), typeof(CanvasGroup), typeof(ESortingLayer), typeof(Graphic), typeof(Image), typeof(EFill), typeof(RawImage), typeof(Polygon), typeof(RectMask),
        typeof(Text), typeof(Font), typeof(EAlign), typeof(Control), typeof(Button), typeof(Toggle), typeof(ToggleGroup), typeof(Slider), typeof(EDirection),
        typeof(InputField), typeof(EInputKind), typeof(Dropdown), typeof(ScrollView), typeof(HorizontalLayout), typeof(VerticalLayout), typeof(GridLayout),
        typeof(LayoutElement), typeof(ContentSizeFitter), typeof(EFit), typeof(Widgets), typeof(UiLook), typeof(Signal), typeof(Signal<>), typeof(PointerEvent),
    ];

    /// <summary>Seldom needed: they open when a script requires them by their full names.</summary>
    static readonly Type[] lazyEngine =
    [
        typeof(MeshRenderer), typeof(SkinnedMeshRenderer), typeof(LodGroup), typeof(AnimationClip), typeof(AnimatorState), typeof(RenderTexture), typeof(RigidBody),
        typeof(Canvases),
    ];

    static void BindEngine(ScriptState state)
    {
        // Registers the whole list at startup, within the time that Bind measures and logs.
        Register(state, "Engine", engine);
        // Adds to the module "System", which BindDelegates has already filled with delegates by
        // the time Bind gets here.
        Register(state, "System", typeof(DateTime), typeof(TimeSpan));
        // No module name is passed, which fits types that are required by their full names.
        foreach (var type in lazyEngine) state.RegisterLazily(type);
    }
}
