#pragma once
#include "ui/window/window_base.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// Frames the stage while the player looks over the avatars: what he is to do, and the way back.
class UIAvatarSetupSceneMenu final : public WindowBase {
public:
    static void OpenWindow(bool isAvatarCustom);
    bool IsAvatarCustom = false;
    void Open() override;
    void OnClickBackButton();
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    /// The first avatar can't be passed over.
    static bool IsCreatedAvatar();
    void OnUpdate() override;
    Field<Ref<SceneObject>> backButtonObject{"backButtonObject"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, titleMessageLabel{"titleMessageLabel"};
    Handlers<&UIAvatarSetupSceneMenu::OnClickBackButton> handlers;
    BackKey<&UIAvatarSetupSceneMenu::OnClickBackButton> backKey;
    float timeInterval = 0;
};

} // namespace yondel
