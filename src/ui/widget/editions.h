#pragma once
#include "core/platform/platform_configs.h"
#include "core/yondel_behaviour.h"

#include "engine/ui/calls.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_texture.h"

// What differs between languages, editions and platforms.

namespace yondel {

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

/// Not on phones.
class UIPlatformContolActive : public Component {
public:
    void OnCreate() override;

private:
    Field<bool> IsDisablePhone{"IsDisablePhone"}, IsDisablePC{"IsDisablePC"};
};

} // namespace yondel
