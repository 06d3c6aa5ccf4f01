/*
 * Makes a layout for a component class that has none, from the fields and methods the class
 * declares. The Arranger's constructor sorts them into lists by role, and Arrange turns these
 * lists into rows of a board or column, in a fixed order from tabs down to buttons and holders.
 * InWords turns identifiers into captions and also serves to match a button field with its
 * handler.
 */
#include "engine/ui/layout/declared.h"

#include "engine/ui/layout/layout_text.h"

#include <algorithm>
#include <cctype>

namespace engine {
namespace {

// The length of a list field isn't known from the class, so a list "items" is laid out as
// items[0], items[1] and items[2].
constexpr int itemsOfAList = 3;

bool Has(std::string_view text, std::string_view word) { return text.find(word) != text.npos; }

/// Sorts the fields and handlers of a class by where a player expects them.
class Arranger {
public:
    explicit Arranger(const ComponentType& type) : type(type)
    {
        // Handlers must be collected before the fields are sorted, because ButtonOf takes out
        // those that match a button field. The ones left over get a button of their own at the
        // end.
        for (const MethodInfo& method : type.methods) {
            // Matches any part of the name, with regard to case: "OnFinished" is left out because
            // it contains "Finish".
            const auto isIn = [&](const char* word) { return Has(method.name, word); };
            if (std::ranges::none_of(notForPlayers, isIn)) handlers.push_back(method.name);
        }
        for (const FieldInfo& field : type.fields)
            if (!PlainRules::Get().leftOut.contains(field.name)) Sort(*field.type, field.name);
        for (const std::string& handler : handlers) buttons.push_back(Button({handler}));
    }

    LayoutLine Arrange(bool onBoard)
    {
        LayoutLine root = Kind(onBoard ? "board" : "column");
        // Head has to come before the rows, since it takes the title and the close button out of
        // their lists. Otherwise they would be placed twice.
        if (onBoard) Head(root);
        AddRows(root, "tabs", tabs, 6);
        AddRows(root, "row", pictures, 8);
        // Up to six labels get a row each. Seven are set three to a row, which makes rows of 3, 3
        // and 1.
        AddRows(root, "row", labels, labels.size() > 6 ? 3 : 1);
        AddRows(root, "row", controls, controls.size() > 4 ? 3 : 1);
        AddRows(root, "row", parts, 2);
        AddRows(root, "row", Lists(), 2);
        AddRows(root, "buttons", buttons, 4);
        if (!holders.empty()) AddRows(root, "layers", holders, holders.size());
        return root;
    }

private:
    static constexpr const char* notForPlayers[] = {"BackButtonEvent", "Finish", "Anim", "Tween"};
    using Lines = std::vector<LayoutLine>;

    LayoutLine Kind(std::string word) const { return {.place = type.name, .words = {{std::move(word)}}}; }
    LayoutLine Named(const std::vector<std::string>& names) const
    {
        LayoutLine line{.place = type.name};
        for (const std::string& name : names) line.words.push_back({.text = name, .isName = true});
        return line;
    }
    LayoutLine Button(const std::vector<std::string>& names) const
    {
        LayoutLine line = Named(names);
        // The last name gives the caption, so a field joined with a handler is labeled after the
        // handler.
        line.caption = InWords(names.back());
        return line;
    }
    /// A button field and the handler of the same name are shown as one button.
    LayoutLine ButtonOf(const std::string& field)
    {
        // Both names are compared as captions: "closeButton" and "OnClickClose" both read "Close".
        // The handler is then removed, so that the constructor doesn't make a second button for
        // it.
        const auto handler = std::ranges::find(handlers, InWords(field), InWords);
        if (handler == handlers.end()) return Button({field});
        LayoutLine line = Button({field, *handler});
        handlers.erase(handler);
        return line;
    }

    // Lists and records are taken apart down to single fields, and the path grows on the way, as
    // in "rows[0].icon". A field for which PlaceOf returns null is left out.
    void Sort(const FieldType& field, const std::string& path)
    {
        if (field.shape == FieldType::Shape::List) {
            for (int i = 0; i < itemsOfAList; ++i) Sort(*field.element, path + "[" + std::to_string(i) + "]");
        } else if (field.shape == FieldType::Shape::Record) {
            for (const FieldInfo& member : *field.record()) Sort(*member.type, path + "." + member.name);
        } else if (Lines* place = PlaceOf(field, path)) {
            const Role role = RoleOf(field);
            place->push_back(role == Role::Button   ? ButtonOf(path)
                             : role == Role::Toggle ? Button({path})
                                                    : Named({path}));
            if (role == Role::Label && place == &labels) place->back().words.push_back({"center"});
        }
    }
    Lines* PlaceOf(const FieldType& field, const std::string& path)
    {
        switch (RoleOf(field)) {
        case Role::Button:
            return &buttons;
        case Role::Toggle:
            // "selectedTab" and "tabs[0]" count as tabs, but "stable" doesn't, as a lower-case
            // "tab" counts only at the beginning.
            return Has(path, "Tab") || path.starts_with("tab") ? &tabs : &controls;
        case Role::Input:
        case Role::Popup:
        case Role::Slider:
        case Role::Progress:
            return &controls;
        case Role::Label:
            return &labels;
        case Role::Sprite:
        case Role::Texture:
        case Role::Collider:
            return &pictures;
        case Role::ScrollView:
            return &views;
        case Role::Table:
        case Role::Grid:
            return &tables;
        case Role::Template:
            return &templates;
        case Role::Holder:
            return &holders;
        case Role::Other: {
            const std::string& name = field.component()->name;
            // A field of the class's own type is left out, so that the class isn't placed inside
            // itself.
            if (name == type.name) return nullptr;
            return name.ends_with("TableView") ? &tables : name.ends_with("Icon") ? &pictures : &parts;
        }
        default:
            return nullptr;
        }
    }

    /// Tables, views and templates belong together in the order in which they are declared.
    Lines Lists() const
    {
        // The first table goes with the first view and the first template, and so on. Views beyond
        // the number of tables get no line, and without tables neither views nor templates do.
        Lines lists;
        for (std::size_t i = 0; i < tables.size(); ++i) {
            LayoutLine& list = lists.emplace_back(Kind("list"));
            list.words.push_back(tables[i].words.front());
            if (i < views.size()) list.words.push_back(views[i].words.front());
        }
        for (std::size_t i = 0; i < templates.size() && !lists.empty(); ++i)
            lists[std::min(i, lists.size() - 1)].words.push_back(templates[i].words.front());
        return lists;
    }

    void Head(LayoutLine& board)
    {
        board.words.push_back({"modeless"});
        board.caption = InWords(type.name);
        // Moves the names of the first line that reads as `meaning` to the board's own line. Other
        // words, such as the "center" of a label, stay behind. The result may be "board modeless
        // titleLabel closeButton OnClickClose".
        const auto take = [&](Lines& lines, std::string_view meaning) {
            const auto found =
                std::ranges::find(lines, meaning, [](auto& line) { return InWords(line.words[0].text); });
            if (found == lines.end()) return;
            std::ranges::copy_if(found->words, std::back_inserter(board.words), &LayoutLine::Word::isName);
            lines.erase(found);
        };
        take(labels, "Title");
        take(buttons, "Close");
        // Counted after title and close button are taken out, so these don't make a board large.
        // Buttons, pictures and tabs don't count.
        if (labels.size() + controls.size() + parts.size() + tables.size() < 4) board.words.push_back({"small"});
    }

    void AddRows(LayoutLine& root, const char* kind, const Lines& lines, std::size_t perRow) const
    {
        for (std::size_t i = 0; i < lines.size(); ++i) {
            // A new row begins at each multiple of perRow: five lines at three per row begin rows
            // at 0 and 3.
            if (i % perRow == 0) root.children.push_back(Kind(kind));
            root.children.back().children.push_back(lines[i]);
        }
    }

    const ComponentType& type;
    // Handlers that no button field has claimed so far.
    std::vector<std::string> handlers;
    Lines tabs, pictures, labels, controls, parts, views, tables, templates, buttons, holders;
};

} // namespace

// Splits at capitals and at characters other than letters and digits, drops words that say nothing
// to a player and capitalizes the first letter: "UIMailBox2" gives ui, mail and box2, and thus
// "Mail box2".
std::string InWords(std::string_view name)
{
    constexpr std::string_view mute[] = {"on", "click", "ui", "button", "btn", "label", "toggle", "tab", "window"};
    std::vector<std::string> words;
    // The casts matter because the character functions of the C library are undefined for negative
    // values, which a plain char can have.
    const auto isUpper = [&](std::size_t i) { return i < name.size() && std::isupper(std::uint8_t(name[i])); };
    for (std::size_t i = 0; i < name.size(); ++i) {
        if (!std::isalnum(std::uint8_t(name[i]))) continue;
        // In a run of capitals the last one begins a new word if a character that isn't a capital
        // follows, so "HTTPUrl" gives http and url. The first letter or digit always begins a
        // word, so `words` isn't empty when a character is appended.
        const bool begins = i == 0 || !std::isalnum(std::uint8_t(name[i - 1])) ||
                            (isUpper(i) && (!isUpper(i - 1) || (i + 1 < name.size() && !isUpper(i + 1))));
        if (begins) words.emplace_back();
        words.back().push_back(char(std::tolower(std::uint8_t(name[i]))));
    }
    std::string text;
    for (const std::string& word : words)
        if (std::ranges::find(mute, word) == std::end(mute)) text += (text.empty() ? "" : " ") + word;
    // A name of nothing but mute words, such as "OnClick", has no text left and becomes "OK".
    if (text.empty() || text == "ok") return "OK";
    text.front() = char(std::toupper(std::uint8_t(text.front())));
    return text;
}

LayoutLine Arrangement(const ComponentType& type, bool onBoard)
{
    RoleOf(type);
    return Arranger(type).Arrange(onBoard);
}

} // namespace engine
