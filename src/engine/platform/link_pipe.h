#pragma once
#include <filesystem>
#include <string>

namespace engine {

class Links;

/// On a computer, opening a link starts the program once more. This pipe brings the link to the game that already runs.
class LinkPipe {
public:
    /// Receives links for the game that uses this data folder.
    explicit LinkPipe(const std::filesystem::path& dataFolder);
    LinkPipe(const LinkPipe&) = delete;
    ~LinkPipe();
    /// False when no game is running with this data folder, or the link is too long.
    static bool Send(const std::filesystem::path& dataFolder, const std::string& link);
    /// Passes on the links that have come since the last call.
    void Deliver(Links& links);

private:
    int pipe = -1;
    std::string rest; // beginning of a link that has not arrived completely
};

} // namespace engine
