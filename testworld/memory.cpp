/*
 * Keeps the world's pieces as one file each: Load returns the bytes, Save writes them when they
 * differ from the last ones written, and Try reports whether they could be decoded.
 */
#include "testworld/memory.h"

#include "engine/log.h"
#include "engine/platform/files.h"

namespace yondel {

std::optional<std::string> Memory::Load(const std::string& name) const
{
    return HasFolder() ? ReadFile(folder / name) : std::nullopt;
}

void Memory::Save(const std::string& name, const std::string& bytes)
{
    if (!HasFolder() || written[name] == bytes) return;
    // On a full disk the player plays on, and the next call tries again.
    const auto write = [&] { WriteFile(folder / name, bytes, FileAccess::OwnerOnly); };
    if (Guard("the world's " + name, write)) written[name] = bytes;
}

// Keep reads into a temporary tuple and assigns it only on true, so a file that fails halfway
// changes none of the values.
bool Memory::Try(const std::string& name, const std::string& kept, const std::function<void(protocol::Reader&)>& read)
{
    try {
        protocol::Reader in({reinterpret_cast<const std::uint8_t*>(kept.data()), kept.size()});
        read(in);
        return true;
    } catch (const Error& error) {
        Log(LogKind::Warning, "the world begins anew with its " + name + ": " + error.what());
        return false;
    }
}

} // namespace yondel
