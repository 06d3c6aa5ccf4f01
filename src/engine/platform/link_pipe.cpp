/*
 * Hands a link from a newly started program to the running game through a named pipe in the data
 * folder. Send writes one line to the pipe; the game's Deliver gathers the bytes in `rest` and
 * gives each complete line to Links::Arrive, which decides whether it is accepted.
 */
#include "engine/platform/link_pipe.h"

#include "engine/platform/links.h"

#include <climits>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {
namespace {

std::filesystem::path PipeIn(const std::filesystem::path& dataFolder) { return dataFolder / "links"; }

} // namespace

LinkPipe::LinkPipe(const std::filesystem::path& dataFolder)
{
    std::error_code ignored;
    std::filesystem::create_directories(dataFolder, ignored);
    mkfifo(PipeIn(dataFolder).c_str(), 0600);
    // Opened for writing as well: otherwise reads would report an end once a sender has closed the pipe.
    pipe = open(PipeIn(dataFolder).c_str(), O_RDWR | O_NONBLOCK | O_CLOEXEC);
}
LinkPipe::~LinkPipe()
{
    if (pipe >= 0) close(pipe);
}

bool LinkPipe::Send(const std::filesystem::path& dataFolder, const std::string& link)
{
    const std::string line = link + "\n";
    if (line.size() > PIPE_BUF) return false; // a longer line could arrive in pieces
    // Without a reader, a non-blocking open for writing fails at once, so this also tells whether
    // a game is running.
    const int pipe = open(PipeIn(dataFolder).c_str(), O_WRONLY | O_NONBLOCK | O_CLOEXEC);
    if (pipe < 0) return false;
    const bool isSent = write(pipe, line.data(), line.size()) == ssize_t(line.size());
    close(pipe);
    return isSent;
}

void LinkPipe::Deliver(Links& links)
{
    char bytes[PIPE_BUF];
    const ssize_t count = pipe < 0 ? 0 : read(pipe, bytes, sizeof bytes);
    if (count <= 0) return;
    rest.append(bytes, std::size_t(count));
    for (std::size_t end = rest.find('\n'); end != rest.npos; end = rest.find('\n')) {
        const std::string link = rest.substr(0, end);
        rest.erase(0, end + 1);
        links.Arrive(link);
    }
    // Send never writes a line longer than PIPE_BUF, so a longer unfinished one is dropped to keep
    // `rest` from growing.
    if (rest.size() > sizeof bytes) rest.clear();
}

} // namespace engine
