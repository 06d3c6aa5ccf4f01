#pragma once
#include <cstddef>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The whole file; none when it is missing, can't be read or is longer than the limit.
std::optional<std::string> ReadFile(const std::filesystem::path& path, std::size_t maxBytes = 256u << 20);

enum class FileAccess { Everyone, OwnerOnly };

/// Replaces the whole file or leaves it as it was: written beside it, synced, renamed. Makes missing folders.
/// Throws Error when it fails.
void WriteFile(const std::filesystem::path& path, std::string_view bytes, FileAccess access = FileAccess::Everyone);
/// Removes the incomplete files of a program that was killed while it wrote in this folder.
void RemoveUnfinishedFiles(const std::filesystem::path& folder);

} // namespace engine
