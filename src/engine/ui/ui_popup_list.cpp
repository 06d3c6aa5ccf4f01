/*
 * Keeps a chosen text and, while the list is open, a temporary tree of scene objects that shows
 * the items as rows. Open builds this tree afresh from the items, so items changed meanwhile show
 * up at the next opening. A click on a row closes the list and then goes through SetValue, which
 * updates the label and can report the change. Close destroys the tree; the reference to it
 * doubles as the mark of being open.
 */
#include "engine/ui/ui_popup_list.h"

#include "engine/physics/physics.h"
#include "engine/ui/into_sight.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_texture.h"

#include <algorithm>

namespace engine {

// The chosen value and the label stay. As no item matches the value any more, Data then gives
// null.
void UIPopupList::Clear()
{
    items.clear();
    itemData.clear();
}

void UIPopupList::AddItem(std::string text, std::any data)
{
    // Items may have been filled without data. After three such items this makes three empty
    // values, so that the new value gets index 3 like its text.
    itemData.resize(items.size());
    items.push_back(std::move(text));
    itemData.push_back(std::move(data));
}

const std::any* UIPopupList::FindData(const std::string& text) const
{
    // Where two items have the same text, the data of the first is found.
    const auto at = static_cast<std::size_t>(std::ranges::find(items, text) - items.begin());
    return at < items.size() && at < itemData.size() ? &itemData[at] : nullptr;
}

void UIPopupList::SetValue(const std::string& text, bool notify)
{
    if (text == value) return;
    value = text;
    if (label) label->SetText(value);
    if (notify) Report(*this, onChange);
}

void UIPopupList::OnClick()
{
    const Touch* touch = TouchInput::Get().Current();
    if (!Enabled() || (touch && !touch->First())) return;
    if (IsOpen())
        Close();
    else
        Open();
}

void UIPopupList::OnSelect(bool on)
{
    // A touch elsewhere closes the list. A touch on one of its rows chooses that row first.
    const SceneObject* next = TouchInput::Get().Selected();
    if (!on && opened && !(next && next->transform.IsBelow(opened->transform))) Close();
}

void UIPopupList::Close()
{
    if (opened) object.GetScene().Destroy(std::exchange(opened, nullptr).Get());
}

void UIPopupList::Open()
{
    if (IsOpen() || items.empty()) return;
    Scene& scene = object.GetScene();
    const auto* own = object.Get<UIWidget>();
    const Rect place = own ? own->LocalRect() : Rect{-150, -20, 150, 20};
    // With font size 26 and a button 60 units high, a row gets the larger of 41.6 and 48.
    const float rowHeight = std::max(static_cast<float>(fontSize) * 1.6f, place.Height() * 0.8f),
                height = rowHeight * static_cast<float>(items.size());
    // Below the button, or above it where there is more room. What doesn't fit there scrolls.
    const Rect screen = ScreenOf(*this).Bounds();
    const float below = place.bottom - transform.LocalPoint({0, screen.bottom, 0}).y,
                above = transform.LocalPoint({0, screen.top, 0}).y - place.top;
    // With 480 units of rows, 200 below and 700 above, the list opens upwards and shows all 480.
    // `top` is its upper edge either way.
    const bool up = height > below && above > below;
    const float seen = std::min(height, up ? above : below), top = up ? place.top + seen : place.bottom;

    // Below the outermost panel, so that no inner one cuts the list off.
    const UIPanel* outermost = object.Above<UIPanel>();
    while (const UIPanel* next = outermost ? outermost->Outer() : nullptr) outermost = next;
    SceneObject& list = scene.Create("PopupList", &transform);
    if (outermost) list.transform.SetParent(&outermost->transform);
    list.layer = object.layer;
    opened = &list;
    auto& panel = list.Add<UIPanel>();
    panel.SetDepth(1'000'000);
    panel.SetBaseRegion({place.Center().x, top - seen / 2, place.Width(), seen});
    list.Add<UIScrollView>();
    const SceneObject* chosen = nullptr;
    for (std::size_t i = 0; i < items.size(); ++i) {
        SceneObject& row = scene.Create(items[i], &list.transform);
        row.layer = object.layer;
        row.transform.SetLocalPosition({place.Center().x, top - (static_cast<float>(i) + 0.5f) * rowHeight, 0});
        auto& area = row.Add<UITexture>();
        area.SetPlain(true);
        area.SetColor(items[i] == value ? Color{0.24f, 0.44f, 0.66f, 1} : Color{0.13f, 0.2f, 0.28f, 1});
        // A row height of 41.6 is cut to 41; the extra unit makes it 42, so that no gap shows
        // between rows.
        area.SetSize(static_cast<int>(place.Width()), static_cast<int>(rowHeight) + 1);
        row.Add<BoxCollider>();
        row.Add<UIDragForwarder>();
        area.SetFitsCollider(true);
        auto& events = row.Add<TouchEvents>();
        events.clicked.Add(*this, [this, text = items[i]] {
            Close();
            SetValue(text);
        });
        // After scrolling, a row is selected: a touch elsewhere takes the selection from the row and closes the list. A
        // tap on the list's button closes it by itself.
        events.selected.Add(*this, [this](bool on) {
            // If the list closed here when its button takes the selection, the click that follows
            // would find it closed and open it again.
            if (!on && TouchInput::Get().Selected() != &object) OnSelect(false);
        });
        SceneObject& textObject = scene.Create("text", &row.transform);
        textObject.layer = object.layer;
        auto& text = textObject.Add<UILabel>();
        text.SetDepth(1);
        text.SetSize(area.Width() - 16, area.Height());
        text.SetFontSize(fontSize);
        text.SetText(items[i]);
        if (items[i] == value) chosen = &row;
    }
    if (chosen) BringIntoSight(*chosen);
}

} // namespace engine
