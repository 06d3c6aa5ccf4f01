#pragma once
#include <filesystem>
#include <string>

namespace yondel {

/// Master data as people write them: in the place of a file of that name, a folder such as "YondelData.bytes" with a
/// text for each table ("MapTable.json"), which may be spread over several, also in subfolders
/// ("StringTable.mail.json", "shop/ItemTable.json").
inline bool IsMasterText(const std::filesystem::path& folder)
{
    return folder.extension() == ".bytes" && is_directory(folder);
}
/// The bytes of the file that the folder stands for. Throws Error that says what is wrong where.
std::string ReadMasterText(const std::filesystem::path& folder);

} // namespace yondel
