/*
 * Keeps a chain of reading places for each thread, so that Complain can name the innermost file
 * and line by itself.
 */
#include "core/text/reading_place.h"

#include "engine/log.h"
#include "engine/text.h"

namespace yondel {
namespace {
thread_local ReadingPlace* current = nullptr;
}

ReadingPlace::ReadingPlace(std::string_view file) : file(file), outer(current) { current = this; }
// Places must end in reverse order of their creation.
ReadingPlace::~ReadingPlace() { current = outer; }

void ReadingPlace::Complain(std::string_view what, std::string_view text)
{
    if (!current) return;
    engine::Log(engine::LogKind::Warning,
        engine::Format("{0}:{1}: {2}: {3}", current->file, current->line, what, engine::Utf16Cut(text, 60)));
}

} // namespace yondel
