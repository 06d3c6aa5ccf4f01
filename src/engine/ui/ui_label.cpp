/*
 * Keeps the layout and size of a label in step with its text. Changes that can move letters go
 * through TextChanged, which drops the stored layout; Layout makes it again when it is next
 * needed. The growing overflow modes need it at once, because the widget's size follows from it.
 */
#include "engine/ui/ui_label.h"

#include "engine/enum_names.h"

#include <cmath>

namespace engine {

constexpr EnumName<TextOverflow> textOverflowNames[] = {{TextOverflow::Shrink, "Shrink"},
    {TextOverflow::Clamp, "Clamp"}, {TextOverflow::Grow, "Grow"}, {TextOverflow::GrowHeight, "GrowHeight"}};
bool ReadName(std::string_view name, TextOverflow& overflow) { return FindName(textOverflowNames, name, overflow); }
constexpr EnumName<TextAlign> textAlignNames[] = {
    {TextAlign::Left, "Left"}, {TextAlign::Center, "Center"}, {TextAlign::Right, "Right"}};
bool ReadName(std::string_view name, TextAlign& align) { return FindName(textAlignNames, name, align); }
constexpr EnumName<TextEffect> textEffectNames[] = {{TextEffect::None, "None"}, {TextEffect::Shadow, "Shadow"},
    {TextEffect::Outline, "Outline"}, {TextEffect::Outline8, "Outline8"}};
bool ReadName(std::string_view name, TextEffect& effect) { return FindName(textEffectNames, name, effect); }

void UILabel::SetText(std::string newText)
{
    // The stored text is already rewritten, so setting the same text again must not rewrite it a
    // second time.
    if (rewrite && !newText.empty() && newText != Text()) newText = rewrite(newText);
    ChangeText(text, std::move(newText));
}

void UILabel::SetGradient(bool on, const engine::Color& top, const engine::Color& bottom)
{
    gradient = on;
    gradientTop = top;
    gradientBottom = bottom;
    // Colours move no letters, so the layout is kept.
    MarkChanged();
}
const TextLayout& UILabel::Layout() const
{
    if (!laidOut) {
        laidOut = true;
        const std::shared_ptr<Font>& own = font;
        const TextStyle style{own && own->replacement ? own->replacement : own, static_cast<float>(fontSize), spacing,
            align, overflow, maxLines, markup};
        layout = TextLayout(text, style, Vec2(width, height));
    }
    return layout;
}

void UILabel::TextChanged()
{
    laidOut = false;
    MarkChanged();
    if (overflow != TextOverflow::Grow && overflow != TextOverflow::GrowHeight) return;
    const Vec2 size = Layout().Size();
    // Rounded up, so that a text 30.2 high gets a box of 31 and not one too small for it.
    const int newHeight = static_cast<int>(std::ceil(size.y));
    // Calls the base directly, since the override would call TextChanged again for the new size.
    UIWidget::SetSize(overflow == TextOverflow::Grow ? static_cast<int>(std::ceil(size.x)) : width, newHeight);
}

void UILabel::SetSize(int newWidth, int newHeight)
{
    const int oldWidth = width, oldHeight = height;
    UIWidget::SetSize(newWidth, newHeight);
    // Compared after the base call, so that only a size that really changed costs a new layout.
    if (width != oldWidth || height != oldHeight) TextChanged();
}

void UILabel::OnCreate() { TextChanged(); }

void UILabel::OnAnimate()
{
    UIWidget::OnAnimate();
    // Nothing tells here which fields the animation changed, so the layout is dropped in any case.
    TextChanged();
}

void UILabel::Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const
{
    if (text.empty()) return;
    TextLook look{.color = tint, .effect = effect, .effectColor = effectColor, .effectDistance = effectDistance};
    if (gradient) {
        look.top = gradientTop;
        look.bottom = gradientBottom;
    }
    // The layout has aligned the text horizontally. Vertically, the pivot decides where it lies in the box.
    const Rect box = LocalRect();
    // With a box 40 high and a text 24 high, 16 are free, and a vertical pivot share of 0.5 puts
    // the text 8 below the top. A text taller than the box makes this negative and sticks out by
    // the same shares.
    const float free = box.Height() - Layout().Size().y;
    const float top = box.top - free * (1 - ShareOf(pivot).y);
    DrawText(list, brush, Layout(), look, {box.left, top}, shownCharacters);
}

} // namespace engine
