#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace yondel {

/// The folder with the files that the servers read: the deployment setting "serverResource", or else a folder beside
/// the client's working folder.
std::filesystem::path ServerResourceFolder();

/// The names of the subfolders, sorted. Empty if the folder doesn't exist.
std::vector<std::string> FoldersIn(const std::filesystem::path& folder);

} // namespace yondel
