namespace Tavrin.Engine;

/// <summary>The tags of scene objects.</summary>
public static class ETag
{
    public const string Untagged = nameof(Untagged);
    public const string Respawn = nameof(Respawn);
    public const string Finish = nameof(Finish);
    public const string EditorOnly = nameof(EditorOnly);
    public const string MainCamera = nameof(MainCamera);
    public const string Player = nameof(Player);
    public const string GameController = nameof(GameController);
    public const string Body = nameof(Body);
    public const string Head = nameof(Head);
    public const string Limb = nameof(Limb);
    public const string SceneStreamer = nameof(SceneStreamer);
    public const string UICamera = nameof(UICamera);
    public const string SceneBorn = nameof(SceneBorn);
    public const string Neck = nameof(Neck);
    public const string Shield = nameof(Shield);
    public const string FpCamera = nameof(FpCamera);
    public const string FPSController = nameof(FPSController);
    public const string Stone = nameof(Stone);
    public const string Terrain = nameof(Terrain);
    public const string Planks = nameof(Planks);
    public const string Paving = nameof(Paving);
    public const string Metal = nameof(Metal);
    public const string Wall = nameof(Wall);
    public const string Wood = nameof(Wood);
}
