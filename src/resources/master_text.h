#pragma once
#include <filesystem>
#include <string>

namespace yondel {

/// Master data written as text: a folder that is named like the binary file ("YondelData.bytes") and has a JSON file
/// for each table ("MapTable.json"). A table can be split into several files, also in subfolders
/// ("StringTable.mail.json", "shop/ItemTable.json").
inline bool IsMasterText(const std::filesystem::path& folder)
{
    return folder.extension() == ".bytes" && is_directory(folder);
}
/// Converts the folder to the bytes of the binary file. Throws Error that names the file of a syntax error, or the
/// table and member with a wrong value.
std::string ReadMasterText(const std::filesystem::path& folder);

} // namespace yondel
