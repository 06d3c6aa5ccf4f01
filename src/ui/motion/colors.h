#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_button.h"

namespace yondel {

/// Gives widgets a colour whose channels animation clips can change.
class WidgetColorModificationBase : public YondelBehaviour {
public:
    enum class UpdateType { Type_Color, Type_Alpha };
    Field<float> r{"r", 1}, g{"g", 1}, b{"b", 1}, a{"a", 1};
    Field<bool> enable{"m_enable"}; // applies the colour in every frame
    void OnLateUpdate() override
    {
        if (enable) UpdateColor();
    }

protected:
    virtual void UpdateColor() = 0;
    void Take(const Color& color);
    void Give(UIWidget* widget) const;
    Field<UpdateType> updateType{"m_updateType", UpdateType::Type_Color};
};

class WidgetColorModification : public WidgetColorModificationBase {
public:
    explicit WidgetColorModification(const char* widgetField = "m_widget") : widget(widgetField) {}
    Field<Ref<UIWidget>> widget; // none: the object's own
    void OnStart() override;

protected:
    void UpdateColor() override { Give(widget.Get()); }
};

/// Colours all active widgets below its object.
class ChildWidgetColorModification : public WidgetColorModificationBase {
public:
    Field<bool> findUI{"m_findUI"}; // searches for the widgets again in the next update
    Field<std::vector<Ref<UIWidget>>> list{"m_list"};
    bool FindChildWidget();
    bool IsValid() const { return !list.empty(); }
    void OnStart() override;
    void OnLateUpdate() override;

protected:
    void UpdateColor() override;
};

class SpriteColorModification : public WidgetColorModification {
public:
    SpriteColorModification() : WidgetColorModification("m_sprite") {}
};

/// Helpers for the colours and sprites of buttons.
struct PlydraExtensions {
    static void SetColorAll(UIButton& button, const Color& color);
    static void SetColorAllWithoutDisable(UIButton& button, const Color& color);
    static void SetSpriteAll(UIButton& button, const std::string& spriteName);
    static void SetColorState(UIButton& button, UIButton::State state, bool immediate);
    /// Colours the button and the labels on it.
    static void SetColorRecursive(
        UIButton& button, bool enabled, const Color& enabledColor, const Color& disabledColor);
};

} // namespace yondel
