#pragma once
#include "core/platform/platform_configs.h"
#include "core/yondel_behaviour.h"

#include "engine/event.h"
#include "engine/ui/calls.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_texture.h"

namespace yondel {

/// Shows the text of another label.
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
    Field<std::vector<Ref<UILabel>>> copyTargets{"copyTargets"}; // none: the object's own
};
bool ReadName(std::string_view name, UILabelCopyText::UpdateTiming& timing);

/// A label has this effect while the component is on.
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
    Field<int> transitionTime{"transitionTime", 2}; // so many times a text comes up before the next one
    std::vector<std::string> textArray;
    Ref<TweenAlpha> tween;
    std::size_t displayIndex = 0;
    int timesLeft = 0;
    bool visible = false; // after the present fade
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

/// Lets a font that labels refer to show the letters of the player's language.
class UISwapReferenceFont : public Component {
public:
    Field<std::shared_ptr<Font>> reference{"reference"}, DefaultFont{"DefaultFont"},
        ChineseTraditionalFont{"ChineseTraditionalFont"};
    const std::shared_ptr<Font>& GetLanguageFont(SystemLanguage language) const;
    void SwapFont(const std::shared_ptr<Font>& newFont);
    void Setup() { SwapFont(GetLanguageFont(PlatformConfigs::Language())); }
    void TearDown();
    static UISwapReferenceFont* Of(const Font* font);
    void OnCreate() override;

private:
    bool changed = false;
};

/// A label that keeps the letters of one language, whatever its font shows elsewhere.
class UIOverrideFont : public Component {
public:
    void SwapFont(SystemLanguage language);
    void OnStart() override;

private:
    Field<SystemLanguage> OverrideLanguage{"OverrideLanguage", SystemLanguage::Japanese};
    Field<bool> OverrideOnStart{"OverrideOnStart"};
};

/// A picture with texts in it, which each language has of its own.
class UILocalizedTexture : public Component {
public:
    bool IsDataSet() const { return uiTexture && !texturePath.empty(); }
    void OnStart() override;

private:
    Field<Ref<UITexture>> uiTexture{"uiTexture"};
    Field<std::string> texturePath{"texturePath"};
};

/// Gives a label its text from the string table as soon as there is one, and goes.
class StrTableAcquisition : public YondelBehaviour {
public:
    Field<Ref<UILabel>> textLabel{"textLabel"}; // none: the object's own
    Field<std::string> key{"key"};
    Field<Calls> onChanged{"onChanged"};
    void OnStart() override;

private:
    Routine Acquire();
};

/// The same for the edition of the Fellary site; in others it only goes.
class StrTableAcquisitionForFellarySite : public YondelBehaviour {
public:
    void OnStart() override;

private:
    Routine Acquire();
    Field<Ref<UILabel>> textLabel{"textLabel"};
    Field<std::string> key{"key"};
};

class SpriteSwapForFellarySite : public Component {
public:
    void OnStart() override;

private:
    Field<Ref<UISprite>> sprite{"sprite"};
    Field<std::string> spriteName{"spriteName"};
};

} // namespace yondel
