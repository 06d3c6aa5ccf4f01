/*
 * Draws unpredictable bytes from the kernel and formats 16 of them as a random (version 4) UUID.
 */
#include "engine/platform/random.h"

#include "engine/error.h"

#include <cerrno>
#include <sys/random.h>

namespace engine {

std::string SecretBytes(std::size_t count)
{
    std::string bytes(count, '\0');
    for (std::size_t done = 0; done < count;) {
        // May return fewer bytes than asked for, or fail with EINTR on a signal; the loop then
        // goes on behind what is already filled.
        const ssize_t more = getrandom(bytes.data() + done, count - done, 0);
        if (more < 0 && errno != EINTR) throw Error(ErrorKind::None, "the system gives no random bytes");
        if (more > 0) done += static_cast<std::size_t>(more);
    }
    return bytes;
}

std::string NewGuid()
{
    std::string bytes = SecretBytes(16);
    // Sets the version and variant bits: 0xff becomes 0x4f here and 0xbf in byte 8.
    bytes[6] = static_cast<char>((bytes[6] & 0x0f) | 0x40);
    bytes[8] = static_cast<char>((bytes[8] & 0x3f) | 0x80);
    std::string text;
    for (std::size_t i = 0; i < bytes.size(); ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
        const auto byte = static_cast<unsigned char>(bytes[i]);
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

} // namespace engine
