#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// While it exists, what is found unreadable is logged with this file and line.
class ReadingPlace {
public:
    explicit ReadingPlace(std::string_view file);
    ~ReadingPlace();
    ReadingPlace(const ReadingPlace&) = delete;
    void NextLine() { ++line; }

    /// Does nothing where no file is being read: the callers of the readers may pass any text.
    static void Complain(std::string_view what, std::string_view text);

private:
    std::string_view file;
    int line = 0;
    ReadingPlace* outer;
};

} // namespace yondel
