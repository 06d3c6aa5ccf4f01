#pragma once
#include <filesystem>
#include <string>

namespace engine {

class Links;

/// On a computer a link starts the program once more. This brings it to the game that runs already.
class LinkPipe {
public:
    /// For the game that runs on these data.
    explicit LinkPipe(const std::filesystem::path& dataFolder);
    LinkPipe(const LinkPipe&) = delete;
    ~LinkPipe();
    /// False when no game runs on them.
    static bool Send(const std::filesystem::path& dataFolder, const std::string& link);
    /// What has come since the last time.
    void Deliver(Links& links);

private:
    int pipe = -1;
    std::string rest; // of a link that has not come whole
};

} // namespace engine
