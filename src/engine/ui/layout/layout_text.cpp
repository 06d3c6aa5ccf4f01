/*
 * Splits layout texts by class and turns each class's part into a tree of LayoutLines when it is
 * first asked for. AddLayouts cuts a text at the lines that start with class names and stores a
 * Source for each, without looking at the notation. FindLayout has ParseSource read it: LineReader
 * handles what is nested within a line, ParseSource what is nested by indentation. All functions
 * work on one library for the whole program, without a lock. Mistakes in the notation therefore
 * show up in FindLayout and not while files are loaded.
 */
#include "engine/ui/layout/layout_text.h"

#include "engine/error.h"
#include "engine/log.h"
#include "engine/numbers.h"
#include "engine/platform/files.h"
#include "engine/text.h"

#include <algorithm>
#include <map>
#include <memory>
#include <set>

namespace engine {
namespace {

constexpr int mostRepeats = 200;

/// Reads one line of a layout file: an item, and after a colon the items inside it.
class LineReader {
public:
    // The place goes into the empty line that each item is copied from, so items can name their
    // file and line long after parsing.
    LineReader(std::string_view text, std::string place) : rest(text) { empty.place = std::move(place); }

    LayoutLine Read()
    {
        LayoutLine line = Thing();
        // Something is left if an item ends too early, such as the ')' in "note)" or the second
        // word in "(note) input".
        if (!AtEnd()) empty.Refuse("unexpected '" + std::string(1, rest.front()) + "'");
        return line;
    }

private:
    bool AtEnd()
    {
        // Also skips '\r', so lines may end in "\r\n". A comment is noticed only between items: in
        // "a//b" or in quotes the slashes are part of the text.
        rest.remove_prefix(std::min(rest.find_first_not_of(" \t\r"), rest.size()));
        return rest.empty() || rest.starts_with("//");
    }
    bool Take(char sign)
    {
        if (!rest.starts_with(sign)) return false;
        rest.remove_prefix(1);
        return true;
    }
    bool Next(char sign) { return !AtEnd() && Take(sign); }
    void Expect(char sign)
    {
        if (!Next(sign)) empty.Refuse("'" + std::string(1, sign) + "' is missing");
    }
    std::string_view TakeFirst(std::size_t count)
    {
        // A count past the end, npos included, takes all that is left.
        const std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(taken.size());
        return taken;
    }
    std::string_view Bare() { return TakeFirst(rest.find_first_of(" \t\r,:()=*@?\"")); }

    Json Value()
    {
        // The array ends at the first ']', so it can't hold another array or a text with that
        // sign.
        if (rest.starts_with('[')) return Json::Parse(TakeFirst(rest.find(']') + 1), empty.place);
        if (rest.starts_with('"')) {
            std::size_t end = 1;
            while (end < rest.size() && rest[end] != '"') end += rest[end] == '\\' ? 2 : 1;
            return Json::Parse(TakeFirst(end + 1), empty.place);
        }
        const std::string_view word = Bare();
        // Blanks aren't skipped before a value, so "limit= 7" ends here.
        if (word.empty()) empty.Refuse("a value is missing");
        // Words made of digits, dots and minus signs are numbers. Others, such as "top" or "1e5",
        // stay texts without needing quotes.
        const bool isPlain = word == "true" || word == "false" || word.find_first_not_of("-.0123456789") == word.npos;
        return isPlain ? Json::Parse(word, empty.place) : Json(word);
    }

    void Word(LayoutLine& line)
    {
        LayoutLine::Word word{.text = std::string(Bare())};
        // The caller has made sure that something is left, so there is a first character to
        // report.
        if (word.text.empty()) empty.Refuse("unexpected '" + std::string(1, rest.front()) + "'");
        if (Take('=')) {
            line.settings.emplace_back(word.text, Value());
            return;
        }
        if (word.text.starts_with("DIC_")) {
            line.caption = word.text;
            return;
        }
        // The parts that may follow a word have a fixed order: "name@Class(2)?" is read, while a
        // '?' before the '(' leaves the argument unread as part of this word.
        word.isName = word.text.starts_with('.');
        if (word.isName) word.text.erase(0, 1);
        if (Take('@')) word.as = Bare();
        if (Take('(')) {
            word.argument = Value();
            Expect(')');
        }
        word.optional = Take('?');
        line.words.push_back(std::move(word));
    }

    LayoutLine Thing()
    {
        // Parentheses end an inner list. In "row: a, column: b, c" the c belongs to the column; in
        // "row: a, (column: b), c" it belongs to the row.
        if (Next('(')) {
            LayoutLine inner = Thing();
            Expect(')');
            return inner;
        }
        LayoutLine line = empty;
        while (!AtEnd() && rest.find_first_of(",:)") != 0) {
            if (rest.starts_with('"')) {
                line.caption = Value().Text();
            } else if (Take('*')) {
                // What isn't a number becomes 0, and so is refused by the same check as counts out
                // of range.
                line.repeat = Parse<int>(Bare()).value_or(0);
                if (line.repeat < 1 || line.repeat > mostRepeats) empty.Refuse("a count is expected after '*'");
            } else {
                Word(line);
            }
        }
        // A colon at the end of a line is allowed; the children then come from the indented lines
        // below.
        if (Next(':') && !AtEnd()) {
            do line.children.push_back(Thing());
            while (Next(','));
        }
        return line;
    }

    std::string_view rest;
    LayoutLine empty;
};

/// The lines from a class's name to the next one's.
struct Source {
    std::string file;
    // The line with the class names, which is also where the text begins.
    int firstLine = 0;
    std::string text; // what follows the names of the classes
    std::optional<LayoutLine> parsed;
};

LayoutLine ParseSource(const Source& source)
{
    // The first line is the root whatever its indentation. It may be empty, if nothing follows the
    // class names.
    LayoutLine root;
    // the lines that contain the current one, with their indentation, outermost first
    std::vector<std::pair<std::size_t, LayoutLine*>> open;
    int number = source.firstLine;
    for (const std::string_view text : Split(source.text, "\n")) {
        LineReader reader(text, source.file + ":" + std::to_string(number++));
        const std::size_t indent = text.find_first_not_of(" \t\r");
        if (open.empty()) {
            root = reader.Read();
            open.emplace_back(0, &root);
        } else if (indent != text.npos && !text.substr(indent).starts_with("//")) {
            LayoutLine line = reader.Read();
            if (text.find('\t') < indent) line.Refuse("indented with a tab instead of spaces");
            while (open.size() > 1 && open.back().first >= indent) open.pop_back();
            // Adding a child may move its siblings in memory, but those have just been closed, so
            // no pointer in the list refers to them.
            open.emplace_back(indent, &open.back().second->children.emplace_back(std::move(line)));
        }
    }
    return root;
}

struct Library {
    // Classes named together share one Source, so it is parsed once for all of them.
    std::map<std::string, std::shared_ptr<Source>, std::less<>> sources;
    std::set<std::filesystem::path> folders;
    int version = 0;
};
Library& TheLibrary()
{
    // Isn't destroyed when the program ends, so other static objects may still use it then.
    static auto& library = *new Library;
    return library;
}

// A class may be entered again from the same file, which replaces its layout. Once no class uses
// the old Source it is deleted, and pointers that FindLayout gave out for it become invalid.
void Enter(std::string_view names, const std::shared_ptr<Source>& source)
{
    for (const std::string_view name : Split(names, ", ")) {
        if (name.empty()) continue;
        auto& known = TheLibrary().sources[std::string(name)];
        if (known && known->file != source->file) {
            throw Error(ErrorKind::DuplicateKey, source->file + ":" + std::to_string(source->firstLine) + ": " +
                                                     std::string(name) + " has a layout in " + known->file);
        }
        known = source;
    }
}

} // namespace

void LayoutLine::Refuse(const std::string& why) const { throw Error(ErrorKind::Format, place + ": " + why); }

void AddLayouts(std::string_view text, const std::string& file)
{
    ++TheLibrary().version;
    std::shared_ptr<Source> source;
    int number = 0;
    for (std::string_view line : Split(text, "\n")) {
        ++number;
        // A class starts at a line without indentation that isn't a comment. The other lines,
        // empty ones too, are kept with the class above, so that counting on from firstLine gives
        // the line in the file.
        if (!line.empty() && line.find_first_of(" \t\r/") != 0) {
            const std::size_t colon = std::min(line.find(':'), line.size());
            source = std::make_shared<Source>(Source{file, number});
            Enter(line.substr(0, colon), source);
            line.remove_prefix(std::min(colon + 1, line.size()));
        }
        // Lines before the first class belong to nothing and are dropped.
        if (source) source->text.append(line).push_back('\n');
    }
}

void LoadLayouts(const std::filesystem::path& folder)
{
    // The folder is noted before it is read, so a second call does nothing even if the first found
    // no files.
    if (!TheLibrary().folders.insert(folder).second) return;
    std::error_code error;
    for (std::filesystem::recursive_directory_iterator file(folder, error), end; !error && file != end;
        file.increment(error)) {
        if (file->path().extension() != ".layout") continue;
        Guard("layouts", [&] { AddLayouts(ReadFile(file->path()).value_or(""), file->path().string()); });
    }
}

const LayoutLine* FindLayout(std::string_view className)
{
    const auto found = TheLibrary().sources.find(className);
    if (found == TheLibrary().sources.end()) return nullptr;
    Source& source = *found->second;
    // If parsing throws, nothing is stored, so the next call tries again and reports the same
    // mistake.
    if (!source.parsed) source.parsed = ParseSource(source);
    return &*source.parsed;
}

std::vector<std::string> ClassesWithLayout()
{
    std::vector<std::string> names;
    for (const auto& [name, source] : TheLibrary().sources) names.push_back(name);
    return names;
}

int LayoutsVersion() { return TheLibrary().version; }

} // namespace engine
