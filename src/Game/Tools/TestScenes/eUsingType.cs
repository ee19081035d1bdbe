namespace Tavrin.Tools;

/// <summary>Where a mesh and its material come from: loaded in every frame, named by the scene, or loaded once.</summary>
public enum eUsingType { FromLoad, DirectlyRefObj, New }
