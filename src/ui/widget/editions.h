#pragma once
#include "core/platform/platform_configs.h"
#include "core/yondel_behaviour.h"

#include "engine/ui/calls.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_texture.h"

// Widgets that differ between languages, editions and platforms.

namespace yondel {

/// Replaces a font that labels refer to with the one for the player's language.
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

/// Gives a label the font of a fixed language, whatever the player's language is.
class UIOverrideFont : public Component {
public:
    void SwapFont(SystemLanguage language);
    void OnStart() override;

private:
    Field<SystemLanguage> OverrideLanguage{"OverrideLanguage", SystemLanguage::Japanese};
    Field<bool> OverrideOnStart{"OverrideOnStart"};
};

/// Loads a picture that contains text and differs between languages.
class UILocalizedTexture : public Component {
public:
    bool IsDataSet() const { return uiTexture && !texturePath.empty(); }
    void OnStart() override;

private:
    Field<Ref<UITexture>> uiTexture{"uiTexture"};
    Field<std::string> texturePath{"texturePath"};
};

/// Sets a label's text from the string table once that is available, then destroys itself.
class StrTableAcquisition : public YondelBehaviour {
public:
    Field<Ref<UILabel>> textLabel{"textLabel"}; // none: the object's own
    Field<std::string> key{"key"};
    Field<Calls> onChanged{"onChanged"};
    void OnStart() override;

private:
    Routine Acquire();
};

/// Does the same as StrTableAcquisition in the edition for the Fellary site. In others it only destroys itself.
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

/// Switches its object off if `IsDisablePhone` is set, since this client is the one for phones. `IsDisablePC` does
/// nothing.
class UIPlatformContolActive : public Component {
public:
    void OnCreate() override;

private:
    Field<bool> IsDisablePhone{"IsDisablePhone"}, IsDisablePC{"IsDisablePC"};
};

} // namespace yondel
