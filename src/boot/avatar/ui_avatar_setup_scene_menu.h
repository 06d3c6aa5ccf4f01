#pragma once
#include "ui/window/window_base.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// Shows instructions and a back button while the player looks at the avatars.
class UIAvatarSetupSceneMenu final : public WindowBase {
public:
    static void OpenWindow(bool isAvatarCustom);
    bool IsAvatarCustom = false;
    void Open() override;
    void OnClickBackButton();
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    /// Whether the player has an avatar. Without one, they can't leave.
    static bool IsCreatedAvatar();
    void OnUpdate() override;
    Field<Ref<SceneObject>> backButtonObject{"backButtonObject"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, titleMessageLabel{"titleMessageLabel"};
    Handlers<&UIAvatarSetupSceneMenu::OnClickBackButton> handlers;
    BackKey<&UIAvatarSetupSceneMenu::OnClickBackButton> backKey;
    float timeInterval = 0;
};

} // namespace yondel
