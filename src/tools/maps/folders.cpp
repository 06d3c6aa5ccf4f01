/*
 * Finds the servers' resource folder and lists subfolders without throwing on file errors.
 */
#include "tools/maps/folders.h"

#include "core/platform/deployment.h"

#include <algorithm>

namespace yondel {

std::filesystem::path ServerResourceFolder()
{
    const std::string stated = Deployment::Get("serverResource");
    return stated.empty() ? std::filesystem::current_path().parent_path() / "server" / "resource"
                          : std::filesystem::path(stated);
}

std::vector<std::string> FoldersIn(const std::filesystem::path& folder)
{
    std::vector<std::string> names;
    std::error_code error;
    // A missing folder sets the error at once, so the loop never starts and the result is empty.
    // An error midway keeps the names found so far.
    for (std::filesystem::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
        if (std::error_code unreadable; entry->is_directory(unreadable))
            names.push_back(entry->path().filename().string());
    std::ranges::sort(names);
    return names;
}

} // namespace yondel
