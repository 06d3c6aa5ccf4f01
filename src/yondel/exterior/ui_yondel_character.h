#pragma once
#include "ui/window/window_base.h"

namespace yondel {

class UIAvatarComponent;

/// The player's own character. The game menu shows it where the yondel can't be changed.
class UIYondelCharacter final : public WindowBase {
public:
    UIYondelCharacter();
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::Child; }
    void Close() override;
    void OnClickClose();

private:
    void OnAppear() override;
    void ShowPlayer();

    Field<Ref<UIAvatarComponent>> avatarComponent{"avatarComponent"};
    Field<Vec3> viewPosition{"viewPosition", Vec3(0, -0.9f, 5.5f)};
    Handlers<&UIYondelCharacter::OnClickClose> handlers;
    BackKey<&UIYondelCharacter::OnClickClose> backKey;
};

} // namespace yondel
