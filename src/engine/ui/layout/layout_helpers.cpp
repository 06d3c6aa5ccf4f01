/*
 * Small components that keep a layout right while the game runs. UIScreenPlace fits an object to
 * the window, UIFlow lines up children of changing size, UIRowSqueeze shrinks a row that is too
 * long, UICaption swaps in translations, and UIWhenEmpty shows a text while a list is empty. Each
 * works on its own object; the two that follow sizes each frame first check whether anything has
 * changed.
 */
#include "engine/ui/layout/layout_helpers.h"

#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_table.h"

#include <algorithm>
#include <cmath>

namespace engine {

void UIScreenPlace::OnLateUpdate()
{
    if (ScreenOf(*this).Bounds().Size() != screen) Follow();
}

void UIScreenPlace::Follow()
{
    screen = ScreenOf(*this).Bounds().Size();
    // What lies in an object that is shrunk must not be shrunk a second time.
    float around = 1;
    // Places further out may not have followed the new window size yet, so they are updated before
    // their scale is used.
    for (Transform* above = transform.Parent(); above; above = above->Parent()) {
        auto* place = above->object.Get<UIScreenPlace>();
        if (!place || place->covers) continue;
        if (place->screen != screen) place->Follow();
        around *= place->scale;
    }
    // The size is divided by the scale around it, so a width of 1920 inside a scale of 0.5 becomes
    // 3840, plus 2 to spare.
    if (auto* widget = covers ? object.Get<UIWidget>() : nullptr)
        return widget->SetSize(int(std::ceil(screen.x / around)) + 2, int(std::ceil(screen.y / around)) + 2);
    const Vec2 room = glm::max(screen - 2 * float(margin), Vec2(1)), own = glm::max(Vec2(size), Vec2(1));
    // Never enlarges. With shrinks, a window 960 wide gives at most 0.5.
    const float wanted = std::min({1.0f, room.x / own.x, room.y / own.y, shrinks ? screen.x / 1920 : 1});
    scale = wanted / around;
    transform.SetLocalScale(Vec3(scale, scale, 1));
    transform.SetLocalPosition(Vec3(glm::round((ShareOf(side) - 0.5f) * (room - own * wanted) / around), 0));
}

void UIFlow::OnLateUpdate()
{
    found.clear();
    // Starting at -gap leaves out the gap after the last child: three of 20 with a gap of 5 give
    // 70.
    float length = -gap, hidden = 0;
    for (Transform* child : transform.Children()) {
        if (!child->object.ActiveSelf() && !fits) continue;
        const auto* widget = child->object.Get<UIWidget>();
        const Rect rect = widget ? widget->LocalRect() : WidgetBounds(child->object, *child);
        if (rect.Size() == Vec2(0)) continue;
        // Reached only with fits; the height of hidden children is later taken off the plate.
        if (!child->object.ActiveSelf()) {
            hidden += rect.Height() + gap;
            continue;
        }
        found.push_back(across ? Item{child, -rect.left, rect.Width()} : Item{child, rect.top, rect.Height()});
        length += found.back().length + gap;
    }
    // An empty fitting box goes on, since its plate must still shrink to 0.
    if (found == placed && !(fits && found.empty())) return;
    placed = found;
    auto* view = transform.Parent() ? transform.Parent()->object.Get<UIScrollView>() : nullptr;
    if (view) view->InvalidateBounds();
    // Asked before the children move, as a view at its start should stay there.
    const bool isAtStart = view && !view->IsDragging() && view->DragAmount()[across ? 0 : 1] == 0;
    const float room = (across ? size.x : size.y) - 2 * margin;
    // Content that is too long begins at the start, unless the plate fits. A room of 100 and a
    // length of 60 with justify 0.5 start at -50 + 20 = -30.
    float at = -room / 2 + (fits ? room - length : std::max(room - length, 0.0f)) * justify;
    if (auto* plate = fits ? object.Get<UIWidget>() : nullptr) {
        at -= size.y * (justify - 0.5f);
        // A table among the children may have more cells than the layout has room for.
        const float height = std::max(size.y - hidden, length + 2 * margin);
        plate->SetSize(plate->Width(), int(found.empty() ? 0 : height));
    }
    for (const Item& item : placed) {
        Vec3 position = item.transform->LocalPosition();
        if (across)
            position.x = std::round(at + item.before);
        else
            position.y = -std::round(at + item.before);
        item.transform->SetLocalPosition(position);
        at += item.length + gap;
    }
    if (view && isAtStart)
        view->ResetPosition();
    else if (view)
        view->FollowContent();
}

void UIRowSqueeze::OnStart()
{
    // Kept before the first squeeze, so that repeated squeezes don't add up their offsets.
    place = transform.LocalPosition();
    if (auto* table = object.Get<UITable>()) table->onReposition.Add<&UIRowSqueeze::Squeeze>(*this);
    Squeeze();
}

void UIRowSqueeze::Squeeze()
{
    const Rect cells = WidgetBounds(object, transform);
    const float length = cells.Width(), room = size.x;
    // 500 in a room of 400 gives 0.8; an excess of up to 1 is ignored.
    const float scale = length > room + 1 ? room / length : 1;
    transform.SetLocalScale(Vec3(scale, scale, 1));
    transform.SetLocalPosition(place + Vec3(0, (1 - scale) * cells.Center().y, 0)); // smaller cells keep to the middle
}

void UICaption::OnEnable()
{
    auto* label = object.Get<UILabel>();
    if (!label || !textOf) return;
    auto* input = object.Above<UIInput>();
    if (input && input->label != label) input = nullptr;
    const std::string& shown = input ? input->defaultText : label->Text();
    const std::string& given = key;
    const std::string caption = given.empty() ? shown : given;
    // A text that code has changed since is left alone. A "DIC_" key starts out as an empty text.
    if (shown != (caption.starts_with("DIC_") ? "" : caption)) return;
    const std::string text = textOf(caption);
    if (text.empty()) return;
    if (input)
        input->SetDefaultText(text);
    else
        label->SetText(text);
}

void UIWhenEmpty::OnLateUpdate()
{
    const auto isShown = [](const Transform* entry) { return entry->object.ActiveSelf(); };
    // Changes the alpha and not the active state, so the label's object stays active.
    if (auto* label = object.Get<UILabel>(); label && list)
        label->SetAlpha(std::ranges::any_of(list->transform.Children(), isShown) ? 0.0f : 1.0f);
}

} // namespace engine
