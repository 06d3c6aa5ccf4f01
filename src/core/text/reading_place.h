#pragma once
#include <string>
#include <string_view>

namespace yondel {

/// Names the file and line that are being read, for the log entries about unreadable values.
class ReadingPlace {
public:
    explicit ReadingPlace(std::string_view file);
    ~ReadingPlace();
    ReadingPlace(const ReadingPlace&) = delete;
    void NextLine() { ++line; }

    /// Logs an unreadable value, unless no file is being read: the parsing functions are also called for other texts.
    static void Complain(std::string_view what, std::string_view text);

private:
    std::string_view file;
    int line = 0;
    ReadingPlace* outer;
};

} // namespace yondel
