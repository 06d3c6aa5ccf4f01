/*
 * Reads and writes whole files. Writing goes to a temporary file in the same folder, which takes
 * the place of the real one only once it is complete and synced. A program killed in between
 * leaves that temporary file behind, and RemoveUnfinishedFiles finds it by the mark in its name.
 */
#include "engine/platform/files.h"

#include "engine/error.h"

#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {
namespace {

constexpr std::string_view unfinished = ".unfinished-", anyLetters = "XXXXXX";

// Owns a descriptor and closes it on every way out. It can't be copied, since two owners would
// close the same number twice.
class FileNumber {
public:
    explicit FileNumber(int number) : number(number) {}
    FileNumber(const FileNumber&) = delete;
    ~FileNumber()
    {
        if (number >= 0) close(number);
    }
    explicit operator bool() const { return number >= 0; }
    const int number;
};

[[noreturn]] void Fail(const std::filesystem::path& path, int error)
{
    throw Error(ErrorKind::None, "can't write " + path.string() + ": " + std::strerror(error));
}

} // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& path, std::size_t maxBytes)
{
    const FileNumber file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    struct stat about = {};
    if (!file || fstat(file.number, &about) != 0 || !S_ISREG(about.st_mode)) return std::nullopt;
    if (static_cast<std::uintmax_t>(about.st_size) > maxBytes) return std::nullopt;
    std::string bytes(static_cast<std::size_t>(about.st_size), '\0');
    std::size_t done = 0;
    while (done < bytes.size()) {
        const ssize_t count = read(file.number, bytes.data() + done, bytes.size() - done);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return std::nullopt;
        // The file has become shorter since its size was read; the rest is cut off below.
        if (count == 0) break;
        done += static_cast<std::size_t>(count);
    }
    bytes.resize(done);
    return bytes;
}

void WriteFile(const std::filesystem::path& path, std::string_view bytes, FileAccess access)
{
    std::error_code ignored; // when this fails, so does opening the file
    std::filesystem::create_directories(path.parent_path(), ignored);
    std::string aside = path.string().append(unfinished).append(anyLetters);
    int error = 0;
    {
        // The inner block closes the file before it is renamed. mkostemp replaces the letters in
        // aside with a unique ending, so two writers don't share a file.
        const FileNumber file(mkostemp(aside.data(), O_CLOEXEC)); // readable by the owner only
        if (!file) Fail(path, errno);
        while (!bytes.empty()) {
            const ssize_t count = write(file.number, bytes.data(), bytes.size());
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) {
                error = errno;
                break;
            }
            bytes.remove_prefix(static_cast<std::size_t>(count));
        }
        // Access is widened before the rename, so the file never appears under its real name with
        // the wrong rights.
        if (!error && access == FileAccess::Everyone && fchmod(file.number, 0644) != 0) error = errno;
        if (!error && fsync(file.number) != 0) error = errno;
    }
    // Within one folder a rename replaces the target in one step: readers see the old file or the
    // new one.
    if (!error && std::rename(aside.c_str(), path.c_str()) != 0) error = errno;
    if (error) {
        unlink(aside.c_str());
        Fail(path, error);
    }
}

void RemoveUnfinishedFiles(const std::filesystem::path& folder)
{
    namespace fs = std::filesystem;
    const auto longAgo = fs::file_time_type::clock::now() - std::chrono::minutes(1); // another game may be writing
    std::error_code error;
    // A folder that doesn't exist sets the error, and the loop ends without doing anything.
    for (fs::directory_iterator file(folder, error), end; !error && file != end; file.increment(error)) {
        std::error_code gone;
        if (file->path().filename().string().find(unfinished) != std::string::npos &&
            file->last_write_time(gone) < longAgo)
            fs::remove(file->path(), gone);
    }
}

} // namespace engine
