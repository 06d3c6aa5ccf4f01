#pragma once
#include <optional>
#include <string>

namespace yondel {

/// Reads the state of a developer's working copy with the program `git`; each call waits for it to end. The results are
/// empty if git gives no answer.
struct GitUtility {
    static std::optional<std::string> GetLocalBranch();
    /// The version number, as in 1.2.3.4, in git's line about the current branch; an empty text if that line has none.
    static std::optional<std::string> GetTrackingBranch();
    static std::optional<std::string> GetLocalCommitID();
    static std::optional<std::string> GetHeadShortCommitHash();

    // These functions parse the output of "git branch" and "git branch -vv".
    static std::optional<std::string> LocalBranchIn(const std::string& output);
    static std::optional<std::string> TrackingBranchIn(const std::string& output);
};

} // namespace yondel
