#include "client/components.h"

#include "engine/platform/scripted.h"
#include "engine/text.h"
#include "engine/ui/layout/layout_helpers.h"
#include "engine/ui/layout/layout_text.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_plate.h"
#include "engine/ui/ui_stage.h"
#include "resources/resource_store.h"

#include <gtest/gtest.h>
#include <set>

namespace yondel {
namespace {

constexpr float leastSize = 18; // the smallest letters that can be read on a phone

std::string Japanese(std::size_t letters)
{
    constexpr std::string_view sentence = "遠くの町へ旅をする仲間に大きな力を与え、ヨンデルの守りを固める。";
    std::string text;
    for (std::size_t i = 0; i < letters; ++i) text += sentence.substr(i * 3 % sentence.size(), 3);
    return text;
}

Rect PlaceOf(const UIWidget& widget)
{
    const auto corners = widget.WorldCorners();
    return {corners[0].x, corners[0].y, corners[2].x, corners[2].y};
}

/// The free height above and below a label, on the plate on which it lies.
float FreeHeight(const UILabel& label)
{
    const Transform* at = label.transform.Parent();
    while (at && !at->object.Get<UIPlate>()) at = at->Parent();
    if (!at) return 0;
    const Rect own = PlaceOf(label), board = PlaceOf(*at->object.Get<UIPlate>());
    float below = own.bottom - board.bottom, above = board.top - own.top;
    for (const UIWidget* widget : at->object.Below<UIWidget>(true)) {
        const Rect other = PlaceOf(*widget);
        const bool isShown = dynamic_cast<const UILabel*>(widget) || dynamic_cast<const UIPlate*>(widget);
        const bool liesBehind = other.bottom <= own.bottom && other.top >= own.top;
        if (widget == &label || !isShown || liesBehind || other.right <= own.left || other.left >= own.right) continue;
        float& side = other.Center().y < own.Center().y ? below : above;
        side = std::min(side, &side == &below ? own.bottom - other.top : other.bottom - own.top);
    }
    return std::max(below, 0.0f) + std::max(above, 0.0f);
}

/// Whether a layout fills this object but doesn't show it.
bool IsUnseen(const Transform* at)
{
    while (at && at->object.name != "unseen") at = at->Parent();
    return at;
}

/// What is wrong with a label when it shows this text; empty if nothing is.
std::string Fault(UILabel& label, const std::string& text)
{
    label.SetText(text);
    const TextLayout& layout = label.Layout();
    if (layout.FontSize() < leastSize) return Format("letters of {0}", int(layout.FontSize()));
    std::size_t letters = 0;
    for (std::string_view rest = layout.Text(); !rest.empty(); ++letters) TakeCharacter(rest);
    std::set<std::uint32_t> shown; // the dots at the end of a truncated text count as one letter
    for (const TextLayout::Letter& letter : layout.Letters()) shown.insert(letter.byte);
    const bool isWhole = shown.size() >= letters;
    return isWhole || FreeHeight(label) < leastSize * 1.2f ? "" : "its end is lost, beside free room";
}

TEST(Layouts, HaveRoomForOtherLanguages)
{
    ScriptedPlatform platform;
    UIStage stage;
    RegisterComponents();
    ResourceStore::Instance().Serve("content");
    std::string faults;
    for (const std::string& name : ClassesWithLayout()) {
        const ComponentType* type = FindComponentType(name);
        // Only windows are tested: parts of windows and cells get their width from them.
        const std::vector<LayoutLine::Word>& words = FindLayout(name)->words;
        const bool isWindow = !words.empty() && (words[0].text == "board" || words[0].text == "screen");
        if (!type || !isWindow || FindLayout(name)->place.find("Layouts/tools/") != std::string::npos) continue;
        SceneObject& made = engine::detail::BuildTemplate(stage.scene, *SampleTemplate(*type));
        for (UILabel* label : made.Below<UILabel>(true)) {
            const bool isDescription = label->object.name.find("escription") != std::string::npos &&
                                       !label->transform.Parent()->object.Get<UIButton>();
            if ((!label->object.Get<UICaption>() && !isDescription) || IsUnseen(&label->transform)) continue;
            const std::string usual = label->Text();
            const std::string others[] = {Japanese(isDescription ? 50 : usual.size() / 2 + 1),
                usual.size() < 5 ? usual : usual + " " + usual}; // the shortest texts stay short in other languages
            for (const std::string& other : others)
                if (const std::string fault = Fault(*label, other); !fault.empty())
                    faults += Format("\n{0}, {1} \"{2}\": {3}", name, label->object.name, usual, fault);
        }
        stage.scene.DestroyNow(&made);
    }
    EXPECT_EQ(faults, "");
}

} // namespace
} // namespace yondel
