/*
 * Reads and writes bundles of files as zip archives through libzip. Open and FromBytes both hand
 * an open archive to the constructor, which indexes its entries by name; Read then finds an entry
 * there and unpacks it under a lock. Pack goes the other way and builds an archive in memory.
 * Failures are thrown as format errors, while a name that isn't in the bundle gives an empty
 * result.
 */
#include "resources/bundles/asset_bundle.h"

#include "engine/digest.h"
#include "engine/error.h"

#include <mutex>
#include <zip.h>

namespace yondel {
namespace {

using engine::Error;
using engine::ErrorKind;

constexpr std::uint64_t longestEntry = 512u << 20;

// Discarding closes the archive without writing anything, which also suits one that Pack gives up
// halfway.
struct ArchiveCloser {
    void operator()(zip_t* archive) const { zip_discard(archive); }
};
using Archive = std::unique_ptr<zip_t, ArchiveCloser>;

[[noreturn]] void Refuse(const std::string& what, zip_error_t* error)
{
    // The text is copied first because it belongs to the error that the next line frees.
    const std::string why = zip_error_strerror(error);
    zip_error_fini(error);
    throw Error(ErrorKind::Format, what + ": " + why);
}

/// These formats are compressed already; compressing them again would only take time.
bool IsPacked(std::string_view name)
{
    for (const char* ending : {".png", ".jpg", ".tga", ".ogg", ".glb"})
        if (name.ends_with(ending)) return true;
    return false;
}

} // namespace

// The archive must be declared after the bytes: members are destroyed in reverse order, and an
// archive opened from memory reads from them until it is closed.
struct AssetBundle::Reading {
    std::string name;  // for error messages
    std::string bytes; // only for a bundle opened from memory
    Archive archive;
    std::mutex mutex;
};

std::shared_ptr<const AssetBundle> AssetBundle::Open(const std::filesystem::path& file)
{
    auto reading = std::make_unique<Reading>();
    reading->name = "bundle " + file.filename().string();
    int code = 0;
    reading->archive.reset(zip_open(file.c_str(), ZIP_RDONLY, &code));
    if (!reading->archive) {
        zip_error_t error;
        zip_error_init_with_code(&error, code);
        Refuse(reading->name, &error);
    }
    return std::shared_ptr<const AssetBundle>(new AssetBundle(std::move(reading)));
}

std::shared_ptr<const AssetBundle> AssetBundle::FromBytes(std::string bytes)
{
    auto reading = std::make_unique<Reading>();
    reading->name = "bundle";
    reading->bytes = std::move(bytes);
    zip_error_t error;
    zip_error_init(&error);
    // The 0 leaves the buffer with its owner, so libzip neither copies nor frees it. The pointer
    // is taken after the move, since moving a short string changes its address.
    zip_source_t* source = zip_source_buffer_create(reading->bytes.data(), reading->bytes.size(), 0, &error);
    if (source) reading->archive.reset(zip_open_from_source(source, ZIP_RDONLY, &error));
    if (!reading->archive) {
        // An opened archive owns its source; after a failure it still belongs to the caller.
        zip_source_free(source);
        Refuse(reading->name, &error);
    }
    return std::shared_ptr<const AssetBundle>(new AssetBundle(std::move(reading)));
}

AssetBundle::AssetBundle(std::unique_ptr<Reading> from) : reading(std::move(from))
{
    zip_t* archive = reading->archive.get();
    const zip_int64_t count = zip_get_num_entries(archive, 0);
    entries.reserve(static_cast<std::size_t>(count));
    for (zip_int64_t i = 0; i < count; ++i) {
        const auto index = static_cast<zip_uint64_t>(i);
        if (const char* name = zip_get_name(archive, index, ZIP_FL_ENC_RAW)) entries.emplace(name, index);
    }
}

AssetBundle::~AssetBundle() = default;

std::optional<std::string> AssetBundle::Read(const std::string& name) const
{
    const auto found = entries.find(name);
    if (found == entries.end()) return std::nullopt;
    // All further steps use the one archive handle, which libzip doesn't protect against use by
    // several threads.
    const std::lock_guard lock(reading->mutex);
    zip_t* archive = reading->archive.get();
    zip_stat_t about;
    // The length comes from the archive itself, so it is limited to 512 MiB before memory is
    // reserved for it.
    if (zip_stat_index(archive, found->second, 0, &about) != 0 || about.size > longestEntry) {
        isDamaged = true;
        throw Error(ErrorKind::Format, reading->name + ": " + name + " has an invalid length");
    }
    // Null if the entry can't be opened; the loop is then skipped and the entry counts as damaged.
    // Declared after the lock, it is closed before the lock is released.
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> entry(
        zip_fopen_index(archive, found->second, 0), &zip_fclose);
    std::string bytes(about.size, '\0');
    std::size_t done = 0;
    while (entry && done < bytes.size()) {
        const zip_int64_t count = zip_fread(entry.get(), bytes.data() + done, bytes.size() - done);
        if (count <= 0) break;
        done += static_cast<std::size_t>(count);
    }
    // The checksum is only compared when the end of the entry is read.
    char beyond = 0;
    // Reading one more byte must give 0. This also covers an empty entry, for which the loop never
    // runs.
    const bool isWhole = entry && done == bytes.size() && zip_fread(entry.get(), &beyond, 1) == 0;
    if (isWhole) return bytes;
    isDamaged = true;
    throw Error(ErrorKind::Format, reading->name + ": " + name + " is damaged");
}

std::string AssetBundle::Pack(const std::map<std::string, std::string>& files)
{
    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, &error);
    if (!target) Refuse("packing", &error);
    // Closing the archive gives up its reference to the target. This second one keeps the packed
    // bytes readable afterwards.
    zip_source_keep(target);
    const std::unique_ptr<zip_source_t, void (*)(zip_source_t*)> kept(target, &zip_source_free);
    Archive archive(zip_open_from_source(target, ZIP_TRUNCATE, &error));
    if (!archive) Refuse("packing", &error);
    // The map is sorted by name, so the order of the entries doesn't depend on how it was filled.
    for (const auto& [name, bytes] : files) {
        // Only refers to the bytes, which are read when the archive is closed; the files must stay
        // unchanged until then.
        zip_source_t* source = zip_source_buffer(archive.get(), bytes.data(), bytes.size(), 0);
        const zip_int64_t index = zip_file_add(archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8);
        if (index < 0) {
            // The archive takes over the source only when adding succeeds.
            zip_source_free(source);
            throw Error(ErrorKind::Format, "packing " + name + ": " + zip_strerror(archive.get()));
        }
        const auto entry = static_cast<zip_uint64_t>(index);
        zip_set_file_compression(archive.get(), entry, IsPacked(name) ? ZIP_CM_STORE : ZIP_CM_DEFLATE, 9);
        // a fixed date, so that equal files give equal bytes
        zip_file_set_dostime(archive.get(), entry, 0, 1 << 5 | 1, 0);
    }
    if (zip_close(archive.get()) != 0)
        throw Error(ErrorKind::Format, std::string("packing: ") + zip_strerror(archive.get()));
    // A successful zip_close has freed the archive, so its owner must not discard it again. After
    // a failed one it still has to.
    static_cast<void>(archive.release());

    zip_stat_t about;
    if (zip_source_open(target) != 0 || zip_source_stat(target, &about) != 0)
        throw Error(ErrorKind::Format, "packing: no result");
    std::string packed(about.size, '\0');
    const zip_int64_t count = zip_source_read(target, packed.data(), packed.size());
    zip_source_close(target);
    if (count != static_cast<zip_int64_t>(packed.size()))
        throw Error(ErrorKind::Format, "packing: the result is cut off");
    return packed;
}

// Keeps 32 characters of the digest, so it can't be compared with a digest in full length.
std::string AssetBundle::HashOf(std::string_view bytes) { return engine::Sha256Text(bytes).substr(0, 32); }

} // namespace yondel
