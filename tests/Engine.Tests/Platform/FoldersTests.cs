/*
 * Checks the Unix permissions of data folders by switching Folders.Data between a new folder and
 * an existing one, then reading the modes back.
 */
namespace Tavrin.Engine.Tests;

public class FoldersTests
{
    const UnixFileMode Own = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    [Fact]
    public void Other_users_of_the_machine_see_neither_a_new_data_folder_nor_the_logs_in_one_that_was_there()
    {
        if (OperatingSystem.IsWindows()) return;
        var (before, fresh) = (Folders.Data, Path.Combine(Folders.Data, "fresh"));
        var shared = Directory.CreateDirectory(Path.Combine(before, "shared"), Own | UnixFileMode.GroupRead | UnixFileMode.GroupExecute).FullName;
        var logs = Directory.CreateDirectory(Path.Combine(shared, "logs"), Own | UnixFileMode.OtherRead).FullName;
        Folders.Data = fresh;
        // A folder that was already there keeps its group access; only the logs inside are closed,
        // by MakePrivate.
        Folders.Data = shared;
        Folders.MakePrivate(logs);
        // Put back before the assertion, so a failure does not leave the shared setting changed.
        Folders.Data = before;
        Assert.Equal((Own, Own | UnixFileMode.GroupRead | UnixFileMode.GroupExecute, Own), (File.GetUnixFileMode(fresh), File.GetUnixFileMode(shared), File.GetUnixFileMode(logs)));
    }
}
