using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The list of what glows. A camera with a <see cref="GlowPP"/> draws it.</summary>
public sealed class GlowManager : MonoSingleton<GlowManager>
{
    const int NoId = -1, NoLayer = 0, AllLayers = -1;

    readonly Stack<List<Renderer>> listPool = [];
    readonly Stack<GlowElement> glowElementPool = [];
    readonly List<GlowElement> glowElementList = [];
    readonly Dictionary<int, GlowElement> glowElementDict_key_instid = [];
    readonly Dictionary<SceneObject, GlowElement> glowElementDict_key_go = [];

    public int Count => glowElementList.Count;

    /// <summary>An empty list for <see cref="Add(int, List{Renderer})"/>.</summary>
    public List<Renderer> TakeList() => listPool.TryPop(out var spare) ? spare : [];

    /// <summary>The list is the manager's from now on. An id that is added twice glows twice.</summary>
    public void Add(int instID, List<Renderer> renderers) =>
        glowElementDict_key_instid[instID] = Append(eGlowOptType.SpecialRenderers, instID, null, renderers, ignoreActive: false);

    /// <param name="ignoreLayer">Renderers on this layer do not glow. 0 leaves none out, −1 all.</param>
    public void Add(SceneObject? go, bool ignoreActive, int ignoreLayer)
    {
        if (ignoreLayer == AllLayers || !go.IsAlive() || Contains(go)) return;
        var renderers = TakeList();
        go.GetAllInChildren(renderers);
        for (var i = renderers.Count - 1; i >= 0 && ignoreLayer != NoLayer; i--)
            if ((int)renderers[i].SceneObject.Layer == ignoreLayer) renderers.RemoveAt(i);
        glowElementDict_key_go[go] = Append(eGlowOptType.SpecialGO, NoId, go, renderers, ignoreActive);
    }

    public bool Contains(SceneObject go) => glowElementDict_key_go.ContainsKey(go);

    /// <summary>Objects that are gone leave the list on the way.</summary>
    public void Remove(SceneObject? go)
    {
        if (go == null) return;
        for (var i = 0; i < glowElementList.Count; i++)
        {
            var element = glowElementList[i];
            var isWanted = element.go == go;
            if (isWanted || (element.optType == eGlowOptType.SpecialGO && !element.go.IsAlive())) RemoveAt(i--);
            if (isWanted) return;
        }
    }

    public void Remove(int instID)
    {
        if (!glowElementDict_key_instid.Remove(instID)) return;
        for (var i = 0; i < glowElementList.Count; i++)
        {
            if (glowElementList[i].instID != instID) continue;
            RemoveAt(i);
            return;
        }
    }

    public void Clear()
    {
        while (Count > 0) RemoveAt(Count - 1);
    }

    /// <summary>Adds what is to be drawn now to a list, and forgets what is gone.</summary>
    public void Update2CmdBuffer2Draw(List<Renderer> cmdBuffer)
    {
        for (var i = glowElementList.Count - 1; i >= 0; i--)
            if (!Record(glowElementList[i], cmdBuffer)) RemoveAt(i);
    }

    protected override void OnDestroyed()
    {
        listPool.Clear();
        glowElementPool.Clear();
    }

    /// <summary>False for an element that has lost its object or, if it has none, one of its renderers.</summary>
    static bool Record(GlowElement element, List<Renderer> cmdBuffer)
    {
        var isObject = element.optType == eGlowOptType.SpecialGO;
        if (isObject && !element.go.IsAlive()) return false;
        foreach (var renderer in element.renderers)
        {
            if (!renderer.IsAlive())
            {
                if (!isObject) return false;
            }
            else if (element.ignoreActive || renderer.IsRunning) cmdBuffer.Add(renderer);
        }
        return true;
    }

    GlowElement Append(eGlowOptType type, int instID, SceneObject? go, List<Renderer> renderers, bool ignoreActive)
    {
        var element = glowElementPool.TryPop(out var spare) ? spare : new GlowElement();
        element.optType = type;
        element.instID = instID;
        element.go = go;
        element.renderers = renderers;
        element.ignoreActive = ignoreActive;
        glowElementList.Add(element);
        return element;
    }

    void RemoveAt(int index)
    {
        _Reclyle(glowElementList[index]);
        glowElementList.RemoveAt(index);
    }

    void _Reclyle(GlowElement element)
    {
        if (element.go != null) glowElementDict_key_go.Remove(element.go);
        else glowElementDict_key_instid.Remove(element.instID);
        element.go = null;
        element.renderers.Clear();
        listPool.Push(element.renderers);
        glowElementPool.Push(element);
    }
}
