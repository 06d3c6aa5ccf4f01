#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace yondel {

/// Files by their path below a root.
using ContentFiles = std::map<std::string, std::string>;

struct PackedContent {
    /// What the content server offers below the base address: the bundles, their list and their sizes.
    ContentFiles files;
    /// What an author must put right: files that belong nowhere, names that lead nowhere.
    std::vector<std::string> problems;
};

/// Packs a tree of content. What only one region sees lies in a folder "_lang-" and its variant. The same content
/// always gives the same files, but for the time in the list of sizes.
PackedContent PackContent(const ContentFiles& content, std::string_view platform = "Android");

/// A folder of content, with master data that are written as text turned into their files.
ContentFiles ReadContent(const std::string& folder);

} // namespace yondel
