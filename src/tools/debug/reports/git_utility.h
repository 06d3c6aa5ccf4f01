#pragma once
#include <optional>
#include <string>

namespace yondel {

/// What a developer's working copy is at, from the program `git`; each query waits for it to end. None when there is no
/// answer.
struct GitUtility {
    static std::optional<std::string> GetLocalBranch();
    /// The version of four numbers in the present branch's line; empty when there is none in it.
    static std::optional<std::string> GetTrackingBranch();
    static std::optional<std::string> GetLocalCommitID();
    static std::optional<std::string> GetHeadShortCommitHash();

    // What the output of "branch" and "branch -vv" says.
    static std::optional<std::string> LocalBranchIn(const std::string& output);
    static std::optional<std::string> TrackingBranchIn(const std::string& output);
};

} // namespace yondel
