using System.Collections;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.View;

// Clips, which are kept for a battle, and the players' templates, which are kept for good.
public sealed partial class AudioMgr
{
    readonly Dictionary<string, AudioAssetsObj> m_AudioAssetDic = [];
    /// <summary>The paths of clips that nobody needs after the battle.</summary>
    readonly HashSet<string> battleClips = [];
    readonly Dictionary<string, SceneObject> m_ResAudioObjDic = [];
    readonly Dictionary<string, ResourcesObjLoadCla> m_ResLoadingDic = [];
    readonly Queue<ResourcesObjLoadCla> m_ResLoadingList = [];
    readonly Queue<ResourcesObjLoadCla> m_ResClaPool = [];

    /// <summary>Makes a clip ready, so that its first start is not late. Only the path matters.</summary>
    public void PreLoadAudioAssets(string path, AudioPathType type, bool keep = false)
    {
        if (!m_AudioAssetDic.ContainsKey(path)) LoadClip(path, static clip => clip?.Prepare());
    }

    /// <summary>Empties the cache of clips. What is playing plays on.</summary>
    public void ClearAudioAssets()
    {
        foreach (var path in m_AudioAssetDic.Keys) Uncache(path);
    }

    void ForgetBattleClips()
    {
        foreach (var path in battleClips) Uncache(path);
        battleClips.Clear();
    }

    void LoadClip(string path, Action<AudioClip?> then) => ResHelper.LoadAudioClipAsync(path, clip =>
    {
        // Every load counts as a user of the asset, and the cache is only one.
        if (clip != null && !m_AudioAssetDic.TryAdd(path, new AudioAssetsObj(clip))) ResManager.UnloadAssetObject(path);
        then(clip);
    });

    void Uncache(string path)
    {
        if (m_AudioAssetDic.Remove(path)) ResManager.UnloadAssetObject(path);
    }

    /// <param name="then">Given a new copy, or null where the template cannot be loaded.</param>
    void InstantiateTemplate(string path, CallBack<SceneObject?> then)
    {
        if (m_ResAudioObjDic.TryGetValue(path, out var template) && template.IsAlive())
        {
            then(template.Instantiate(SceneObject));
            return;
        }
        if (!m_ResLoadingDic.TryGetValue(path, out var load))
        {
            if (!m_ResClaPool.TryDequeue(out load)) load = new ResourcesObjLoadCla();
            load.m_Path = path;
            m_ResLoadingDic[path] = load;
            m_ResLoadingList.Enqueue(load);
        }
        load.m_CallBackList.Add(then);
    }

    /// <summary>One a frame, since they load synchronously.</summary>
    IEnumerator LoadTemplatesForEver()
    {
        while (true)
        {
            yield return null;
            if (m_ResLoadingList.TryDequeue(out var load)) LoadTemplate(load);
        }
    }

    void LoadTemplate(ResourcesObjLoadCla load)
    {
        m_ResLoadingDic.Remove(load.m_Path);
        var template = ResHelper.LoadPrefab(load.m_Path);
        if (template != null) m_ResAudioObjDic[load.m_Path] = template;
        foreach (var then in load.m_CallBackList) Guard.Run(() => then(template?.Instantiate(SceneObject)), this);
        load.Reset();
        m_ResClaPool.Enqueue(load);
    }
}
