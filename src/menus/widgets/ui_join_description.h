#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class ReferenceTextureDescription;

/// Explains what a legend or a mercenary is, when such a character has joined the player.
class UIJoinDescription final : public WindowBase {
public:
    enum class DialogType { Mercenary, Legend };

    UIJoinDescription();
    WindowTag GetTags() const override { return WindowTag::Field; }
    void SetType(DialogType type, std::function<void()> action);
    void OnClickCheckbox();
    void OnTap();

private:
    Field<Ref<ReferenceTextureDescription>> picture{"picture"};
    Field<Ref<UIToggle>> skipToggle{"skipToggle"};
    Field<int> mercenaryDescriptionID{"mercenaryDescriptionID"}, legendDescriptionID{"legendDescriptionID"};
    Handlers<&UIJoinDescription::OnClickCheckbox, &UIJoinDescription::OnTap> handlers;
    BackKey<&UIJoinDescription::OnTap> backKey;

    DialogType dialogType = DialogType::Mercenary;
    std::function<void()> endAction;
};

} // namespace yondel
