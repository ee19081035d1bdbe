/*
 * The stages of a download job; DownloadMgr counts only Complete as success.
 */
namespace Tavrin.Content;

public enum DownloadMacState { None = 0, ResetSize = 1, Download = 2, Md5 = 3, Complete = 4, Error = 5 }
