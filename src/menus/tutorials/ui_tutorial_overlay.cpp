/*
 * Shades the screen around one lit area and places the balloon, the tap button and the finger to
 * match. Cover resets all of these at the start of a step, so the text, light, pointer and any
 * special level have to be set after it. Light and Point can then be called in each frame to
 * follow a moving control, and Light also moves an open balloon off the lit area.
 */
#include "menus/tutorials/ui_tutorial_overlay.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/widget/balloons.h"
#include "ui/widgets.h"

#include "engine/numbers.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

// The size is rounded up so that a scaled widget doesn't fall short of its area: 101 units at a
// scale of 0.8 become 127. The lower limit prevents a division by a zero scale.
void Lay(UIWidget& widget, const Rect& area)
{
    widget.object.SetActive(!area.Empty());
    // The widget's scale is smaller on a narrow screen.
    const Vec2 size = glm::ceil(area.Size() / glm::max(Vec2(widget.transform.WorldScale()), 0.01f));
    widget.SetSize(TruncateTo<int>(size.x), TruncateTo<int>(size.y));
    widget.transform.SetPosition(Vec3(area.Center(), 0));
}

/// Rounds to whole units, so that the shades meet without a seam.
Rect Widened(const Rect& area, float margin)
{
    return {std::floor(area.left - margin), std::floor(area.bottom - margin), std::ceil(area.right + margin),
        std::ceil(area.top + margin)};
}

} // namespace

UITutorialMenuExplain::UITutorialMenuExplain() = default;

void UITutorialMenuExplain::Show(const std::string& message, float positionY)
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    messageLabel->SetText(message);
    object.SetActive(true);
    transform.SetPosition({0, positionY, 0});
    // Height 0 means no fixed place: KeepClearOf then puts the balloon next to the lit area.
    isBesideLit = positionY == 0;
}

void UITutorialMenuExplain::Hide()
{
    if (object.Active()) SoundManager::OneShotSE(Sound::SEID::WindowClose);
    object.SetActive(false);
}

void UITutorialMenuExplain::KeepClearOf(const Rect& area)
{
    constexpr float gap = 40;
    const Vec2 size = WidgetBounds(object, transform).Size() * Vec2(transform.WorldScale());
    if (!isBesideLit && Rect::At(Vec2(transform.Position()) - size * 0.5f, size).Overlap(area).Empty()) return;
    const float distance = size.y * 0.5f + gap;
    // With a screen of 1000 x 640 and a balloon of 400 x 100, free is (260, 230) and distance 90.
    // An area from y 70 to 130 puts the balloon at -20, below it; one from -130 to -70 puts it at
    // 20, above it.
    const Vec2 free = glm::max((ScreenOf(*this).Bounds().Size() - size) * 0.5f - gap, 0.0f);
    const float above = area.top + distance, below = area.bottom - distance;
    // If there is room neither above nor below, the balloon covers the top of a board rather than its buttons.
    transform.SetPosition({isBesideLit ? std::clamp(area.Center().x, -free.x, free.x) : 0,
        area.Center().y < 0 || below < -free.y ? std::min(above, free.y) : below, 0});
}

UITutorialOverlay::UITutorialOverlay() = default;

void UITutorialOverlay::Cover(float alpha, Level level)
{
    menuExplain->Hide();
    Show(covers = true);
    SetLevel(level);
    for (const auto& shade : shades) shade->SetAlpha(alpha);
    Light({});
    Point({});
    isTapped = false;
}

void UITutorialOverlay::SetLevel(Level level)
{
    constexpr int depths[] = {190, 600, 1100}, dialogLayer = 9;
    for (UIPanel* panel : object.Below<UIPanel>(true)) {
        panel->SetDepth(depths[int(level)]);
        panel->object.layer = level == Level::OverDialog ? dialogLayer : 0;
    }
}

void UITutorialOverlay::Light(const std::optional<Rect>& area)
{
    constexpr float margin = 6;
    const Rect all = Widened(ScreenOf(*this).Bounds(), margin);
    // Without an area, lit has no width and lies at the left edge, so the right shade covers the
    // whole screen and the other three are empty.
    const Rect lit = area ? Widened(*area, margin) : Rect{all.left, 0, all.left, 0};
    const Rect around[] = {{all.left, all.bottom, lit.left, all.top}, {lit.right, all.bottom, all.right, all.top},
        {lit.left, all.bottom, lit.right, lit.bottom}, {lit.left, lit.top, lit.right, all.top}};
    for (std::size_t i = 0; i < std::min(shades.size(), std::size(around)); ++i) Lay(*shades[i], around[i]);
    if (area && menuExplain->object.Active()) menuExplain->KeepClearOf(lit);
}

void UITutorialOverlay::Point(const std::optional<Rect>& area)
{
    Lay(*litButton, area.value_or(Rect{}));
    litButton->FitCollider();
    // The finger is requested once, at the first area. Until it has loaded, Point places just the
    // button.
    if (area && !std::exchange(hasAskedForFinger, true))
        UIFingerNavigation::LoadNavigation(navigationEffectUIDepth, object, [this](UIFingerNavigation& made) {
            finger = &made;
            made.Show(false);
        });
    if (!finger) return;
    finger->Show(area.has_value());
    if (!area) return;
    // The finger comes from below, so that the control's text stays readable.
    constexpr float touched = 0.2f, hand = 110;
    const float lowest = ScreenOf(*this).Bounds().bottom + hand;
    const Vec2 middle = area->Center();
    // With the screen's bottom at -320, lowest is -210: an area from -300 to -200 gets the finger
    // at its middle, -250, and one from 0 to 100 gets it at 20.
    finger->transform.SetPosition({middle.x, std::clamp(lowest, area->bottom + touched * area->Height(), middle.y), 0});
}

} // namespace yondel
