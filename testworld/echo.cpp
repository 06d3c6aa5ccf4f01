/*
 * Keeps a way to resend the latest answer to each reading request, and turns a scene's windows
 * into text so that looks at them can be compared. The constructor listens for answers only if the
 * environment variable ECHO is set; otherwise Repeat sends nothing but the inventory. Look gives a
 * map from object paths to values, and Compare takes three of these, because the first two are
 * needed to tell which values change by themselves.
 */
#include "testworld/echo.h"

#include "protocol/items.h"
#include "protocol/message.h"
#include "testworld/items/purse.h"
#include "testworld/test_world.h"
#include "ui/window/window_base.h"

#include "engine/scene.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_popup_list.h"
#include "engine/ui/ui_progress_bar.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_toggle.h"

#include <cmath>

namespace yondel {
namespace {

const WorldPiece::Joins<Echo> joins;

/// Whether a request only reads, so that its answer may be repeated.
bool OnlyAsks(std::string_view request)
{
    constexpr std::string_view words[] = {"list", "data", "info", "enigma_formation", "packs", "history"},
                               others[] = {"add_", "remove", "buy", "renew", "change", "connect", "favorite", "delete",
                                   "share", "update", "initialize", "feed",
                                   "prepare_information", // begins a duel
                                   "item_request_history"}; // hands out the gifts that it lists
    const auto has = [&](std::string_view word) { return request.find(word) != request.npos; };
    // Both lists are searched for as parts of the name, and an entry in others wins: "buy_list"
    // contains "list" but also "buy", so it isn't repeated. A name with none of the words counts
    // as a request that changes something.
    return std::ranges::any_of(words, has) && std::ranges::none_of(others, has);
}

/// Removes the digits of a countdown, which changes by itself.
std::string WithoutTimes(std::string text)
{
    const auto isDigit = [&](std::size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
    bool hasTime = false;
    for (std::size_t at = 1; at < text.size(); ++at) hasTime |= text[at] == ':' && isDigit(at - 1) && isDigit(at + 1);
    // One colon between two digits is enough to remove all digits of the text, not just those of
    // the time: "Wave 2, 1:30" becomes "Wave , :". Without such a colon the text stays whole, so
    // changed amounts are still noticed.
    if (hasTime) std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
    return text;
}

std::string ValueOf(const SceneObject& object)
{
    const auto percent = [](float part) { return std::to_string(std::lround(part * 100)); };
    std::string value;
    if (const auto* input = object.Get<UIInput>()) value += "typed " + input->Value();
    if (const auto* list = object.Get<UIPopupList>()) value += "chosen " + list->Value();
    if (const auto* toggle = object.Get<UIToggle>()) value += toggle->Value() ? "on " : "off ";
    if (const auto* bar = object.Get<UIProgressBar>()) value += percent(bar->Value()) + "% ";
    if (auto* view = object.Get<UIScrollView>(); view && view->Overflows())
        value += "scrolled to " + percent(view->DragAmount().x) + ", " + percent(view->DragAmount().y);
    if (const auto* label = object.Get<UILabel>(); label && label->FinalAlpha() > 0)
        value += WithoutTimes(label->Text());
    return value;
}

void Look(const Transform& at, std::string path, Echo::Seen& seen)
{
    // objects that appear and disappear by themselves
    constexpr std::string_view overField[] = {"FieldMenu", "ObjectPartsUIRoot"};
    if (!at.object.ActiveSelf() || std::ranges::count(overField, at.object.name) > 0) return;
    // The path stays empty until a window is reached, so objects outside of windows are walked
    // through but not recorded.
    if (!path.empty() || at.object.Get<WindowBase>()) {
        path += "/" + at.object.name;
        const std::string name = path;
        // Siblings may share a name: a second "Row" gets "Row#2", and its children continue that
        // path, so their entries don't overwrite those of the first.
        for (int twin = 2; seen.contains(path); ++twin) path = name + "#" + std::to_string(twin);
        seen[path] = ValueOf(at.object);
    }
    for (const Transform* child : at.Children()) Look(*child, path, seen);
}

} // namespace

Echo::Echo(TestWorld& world) : WorldPiece(world)
{
    if (!std::getenv("ECHO")) return;
    world.onAnswered = [this](std::uint64_t request, std::function<void()> again) {
        // A newer answer to the same request replaces the older one. The callback holds this, so
        // the Echo must exist as long as the world may call it.
        if (OnlyAsks(protocol::FindMessage(request)->name)) answers[request] = std::move(again);
    };
}

void Echo::Repeat()
{
    world.area.Send(A2C_update_inventory{world.Piece<Purse>().Owned()});
    for (const auto& [request, answer] : answers) answer();
}

Echo::Seen Echo::Look(Scene& scene)
{
    Seen seen;
    for (const Transform* root : scene.Roots()) yondel::Look(*root, "", seen);
    return seen;
}

std::string Echo::Compare(const Seen& first, const Seen& second, const Seen& last)
{
    std::string changes, whole;
    const auto note = [&](const std::string& path, const std::string& what) {
        // whole ends with a slash, so that reporting "/Shop/Row1" doesn't hide "/Shop/Row10".
        if (!whole.empty() && path.starts_with(whole)) return; // part of an object that has been reported already
        changes += "  " + path + what + "\n";
    };
    for (const auto& [path, value] : second) {
        const auto earlier = first.find(path), now = last.find(path);
        if (earlier == first.end() || earlier->second != value) continue; // a value that changes by itself
        if (now != last.end() && now->second == value) continue;
        note(path, now == last.end() ? " is gone" : ": \"" + value + "\" becomes \"" + now->second + "\"");
        if (now == last.end()) whole = path + "/";
    }
    for (const auto& [path, value] : last) {
        // An object seen in either of the first two looks isn't new, even if it was absent from
        // the other.
        if (first.contains(path) || second.contains(path)) continue;
        note(path, " has come");
        whole = path + "/";
    }
    return changes;
}

} // namespace yondel
