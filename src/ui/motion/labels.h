#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/tween.h"
#include "engine/ui/ui_label.h"

namespace yondel {

/// Copies the text of one label to others.
class UILabelCopyText : public Component {
public:
    enum class UpdateTiming { OnEnable, OnUpdate, OnStart };
    void UpdateLabel();
    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    Field<Ref<UILabel>> copySource{"copySource"};
    Field<UpdateTiming> updateTiming{"updateTiming", UpdateTiming::OnUpdate};
    Field<std::vector<Ref<UILabel>>> copyTargets{"copyTargets"}; // none: the label on its own object
};

/// Gives a label a text effect while this component is enabled.
class UILabelEffect : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    Field<Ref<UILabel>> label{"label"};
    Field<TextEffect> effect{"effect", TextEffect::None};
};

/// Shows several texts in turn, fading out and in between them.
class UILabelTasitionControllerAlpha : public YondelBehaviour {
public:
    void Setup(std::vector<std::string> texts);
    void OnCreate() override;

private:
    void NextFade();
    Field<Ref<UILabel>> uiLabel{"uiLabel"};
    Field<float> duration{"duration", 1}, delay{"delay"};
    Field<int> transitionTime{"transitionTime", 2}; // how often a text fades in before the next one replaces it
    std::vector<std::string> textArray;
    Ref<TweenAlpha> tween;
    std::size_t displayIndex = 0;
    int timesLeft = 0;
    bool visible = false; // whether the text is visible after the current fade
};

/// Dims a label, its outline too, for a disabled look.
class UILabelColorController : public Component {
public:
    void Initialize();
    void ChangeColor(bool enabled, const Color& enabledColor, const Color& disabledColor);

private:
    Ref<UILabel> label;
    Color defaultColor, defaultEffectColor;
};

bool ReadName(std::string_view name, UILabelCopyText::UpdateTiming& timing);

} // namespace yondel
