#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace yondel {

/// What the servers read, beside the client's working folder unless the deployment settings name another as
/// "serverResource".
std::filesystem::path ServerResourceFolder();

/// Their names, in order. None when there is no such folder.
std::vector<std::string> FoldersIn(const std::filesystem::path& folder);

} // namespace yondel
