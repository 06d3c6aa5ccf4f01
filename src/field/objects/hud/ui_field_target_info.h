#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class FieldObjectData;
class UIIcon;
class WindowBase;

/// Shows the character or object that the player has focused, and closes a moment after the focus is lost.
class UIFieldTargetInfo final : public UIView {
public:
    /// An empty name hides the window.
    void Show(const std::string& displayName, std::uint32_t displayBp, const std::optional<IconData>& displayIcon);
    void Hide();
    Event<bool> OnChangeActiveTargetInfo;

private:
    void OnCreate() override;
    void OnAppear() override;
    void OnUpdate() override;
    void OnFocusedCharacterUpdate(FieldObjectData* objectData);

    Field<Ref<WindowBase>> targetWindow{"targetWindow"};
    Field<Ref<UIIcon>> targetIcon{"targetIcon"};
    Field<Ref<UILabel>> bpLabel{"bpLabel"}, nameLabel{"nameLabel"};
    Field<Ref<SceneObject>> bpIconObject{"bpIconObject"};
    Field<float> hideWaitTime{"hideWaitTime", 0.8f};
    float hideWaitRemainingTime = 0;
};

} // namespace yondel
