#pragma once
#include "engine/event.h"
#include "engine/graphics/text_layout.h"
#include "engine/ui/ui_widget.h"

#include <functional>

namespace engine {

/// Shows a text. Its size is right immediately after a change.
class UILabel : public UIWidget {
public:
    const std::string& Text() const { return text; }
    void SetText(std::string newText);
    /// Changes each new text that is not empty before it is shown: for commands that the game writes into its texts.
    std::function<std::string(const std::string&)> rewrite;

    int FontSize() const { return fontSize; }
    void SetFontSize(int size) { ChangeText(fontSize, size); }
    const std::shared_ptr<Font>& GetFont() const { return font; }
    /// Without a font, the label uses the standard one.
    void SetFont(std::shared_ptr<Font> newFont) { ChangeText(font, std::move(newFont)); }
    TextOverflow Overflow() const { return overflow; }
    void SetOverflow(TextOverflow newOverflow) { ChangeText(overflow, newOverflow); }
    TextAlign Align() const { return align; }
    void SetAlign(TextAlign newAlign) { ChangeText(align, newAlign); }
    void SetMarkup(bool on) { ChangeText(markup, on); }
    TextEffect Effect() const { return effect; }
    void SetEffect(TextEffect newEffect) { Change(effect, newEffect); }
    const engine::Color& EffectColor() const { return effectColor; }
    void SetEffectColor(const engine::Color& newColor) { Change(effectColor, newColor); }
    void SetGradient(bool on, const engine::Color& top = {}, const engine::Color& bottom = {});
    /// Shows only the first `count` characters. A typewriter effect raises the number step by step.
    void SetShownCharacters(int count) { Change(shownCharacters, count); }

    /// The text with the places of its letters.
    const TextLayout& Layout() const;
    void SetSize(int newWidth, int newHeight) override;
    void OnCreate() override;
    void OnAnimate() override;

protected:
    void Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const override;

private:
    void TextChanged();
    template <class F, class T> void ChangeText(F& field, T value)
    {
        if (Change(field, std::move(value))) TextChanged();
    }

    Field<std::string> text{"text"};
    Field<std::shared_ptr<Font>> font{"font"};
    Field<int> fontSize{"fontSize", 24};
    Field<TextOverflow> overflow{"overflow", TextOverflow::Shrink};
    Field<TextAlign> align{"align", TextAlign::Center};
    Field<Vec2> spacing{"spacing", Vec2(0)};
    Field<int> maxLines{"maxLines"};
    Field<bool> markup{"markup", true};
    Field<TextEffect> effect{"effect", TextEffect::None};
    Field<engine::Color> effectColor{"effectColor", engine::Color{0, 0, 0, 1}};
    Field<Vec2> effectDistance{"effectDistance", Vec2(1)};
    Field<bool> gradient{"gradient"};
    Field<engine::Color> gradientTop{"gradientTop"},
        gradientBottom{"gradientBottom", engine::Color{0.7f, 0.7f, 0.7f, 1}};
    int shownCharacters = std::numeric_limits<int>::max();
    mutable TextLayout layout;
    mutable bool laidOut = false;
};

bool ReadName(std::string_view name, TextOverflow& overflow);
bool ReadName(std::string_view name, TextAlign& align);
bool ReadName(std::string_view name, TextEffect& effect);

} // namespace engine
