/*
 * Asks git about the working copy by starting it as a child process, reading its whole output
 * through a pipe and picking one word or version from the text. Ask joins the steps: it runs the
 * command, hands the output to a reader and turns exceptions into a logged message and an empty
 * result. The readers for branches take plain text, so they can be tested without git.
 */
#include "tools/debug/reports/git_utility.h"

#include "core/scope_exit.h"

#include "engine/error.h"
#include "engine/log.h"
#include "engine/text.h"

#include <array>
#include <cerrno>
#include <regex>
#include <spawn.h>
#include <sys/wait.h>
#include <system_error>
#include <unistd.h>
#include <vector>

namespace yondel {
using namespace engine;
namespace {

// The posix_spawn functions return their error code instead of setting errno; the pipe call below
// is converted to the same form.
void Check(int error, const char* what)
{
    if (error != 0) throw std::system_error(error, std::generic_category(), what);
}

/// Runs a program without a shell, and returns its output.
std::string OutputOf(std::vector<std::string> command)
{
    std::array<int, 2> ends{};
    Check(pipe(ends.data()) == 0 ? 0 : errno, "pipe");
    // Closes the reading end on every way out, including a failed start.
    const ScopeExit closeReader([&ends] { close(ends[0]); });
    std::vector<char*> arguments;
    // The pointers lead into the strings of command, which must not change until the child is
    // started. The list has to end with a null pointer.
    for (std::string& word : command) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t actions{};
    posix_spawn_file_actions_init(&actions);
    // The child writes its standard output into the pipe and drops both original ends. Its error
    // output is not redirected.
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclose(&actions, ends[0]);
    posix_spawn_file_actions_addclose(&actions, ends[1]);
    pid_t child = 0;
    const int error = posix_spawnp(&child, arguments[0], &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    // The parent must give up its writing end before it reads, or read would never report the end
    // of the output. Doing so before the check also frees it when the start failed.
    close(ends[1]);
    Check(error, arguments[0]);

    std::string output;
    std::array<char, 4096> block{};
    ssize_t count = 0;
    // An interrupted read is repeated; the end of the output or another error stops the loop.
    while ((count = read(ends[0], block.data(), block.size())) > 0 || (count < 0 && errno == EINTR))
        if (count > 0) output.append(block.data(), static_cast<std::size_t>(count));
    // Waits only after the output is drained: a child blocked on a full pipe would never end. The
    // exit status is not used, so a git that fails without output shows up as an empty text.
    waitpid(child, nullptr, 0);
    return output;
}

std::vector<std::string_view> Words(std::string_view text) { return Split(text, " \t\r\n"); }

template <class Reader>
std::optional<std::string> Ask(std::vector<std::string> command, const char* failure, const Reader& read)
{
    try {
        return read(OutputOf(std::move(command)));
    } catch (...) {
        // Only exceptions are logged. A reader that finds nothing returns an empty result
        // silently.
        Log(LogKind::Error, Format(failure, CurrentErrorText()));
        return std::nullopt;
    }
}

constexpr const char *noBranch = "何らかの原因でブランチ名の取得に失敗しました.{0}",
                     *noCommit = "何らかの原因でコミットIDの取得に失敗しました.{0}";

std::optional<std::string> FirstWord(const std::string& output)
{
    const std::string_view first = Words(output).front();
    return first.empty() ? std::nullopt : std::optional(std::string(first));
}

} // namespace

std::optional<std::string> GitUtility::LocalBranchIn(const std::string& output)
{
    const std::vector<std::string_view> words = Words(output);
    const auto star = std::ranges::find(words, "*");
    // From the star on, "* main\n" gives "*", "main" and "", which is the least that holds a name.
    // Without a star the distance is 0.
    if (words.end() - star < 3) return std::nullopt; // the output's line break adds an empty last word
    return std::string(star[1]);
}

std::optional<std::string> GitUtility::TrackingBranchIn(const std::string& output)
{
    static const std::regex version("[0-9]+\\.+[0-9]+\\.+[0-9]+\\.+[0-9]");
    for (const std::string_view line : Split(output, "\n")) {
        if (!line.starts_with('*')) continue;
        std::cmatch found;
        // The view doesn't end with a null character, so the search gets both ends of the line.
        // Versions on other branches' lines are never considered.
        std::regex_search(line.data(), line.data() + line.size(), found, version);
        return found.str();
    }
    return std::nullopt;
}

std::optional<std::string> GitUtility::GetLocalBranch() { return Ask({"git", "branch"}, noBranch, LocalBranchIn); }
std::optional<std::string> GitUtility::GetTrackingBranch()
{
    return Ask({"git", "branch", "-vv"}, noBranch, TrackingBranchIn);
}
std::optional<std::string> GitUtility::GetLocalCommitID()
{
    return Ask({"git", "show", "-s", "--format=%H"}, noCommit, FirstWord);
}
std::optional<std::string> GitUtility::GetHeadShortCommitHash()
{
    return Ask({"git", "rev-parse", "--short", "HEAD"}, noCommit, FirstWord);
}

} // namespace yondel
