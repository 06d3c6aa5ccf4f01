#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class FieldObjectData;
class UIIcon;
class WindowBase;

/// Says whom the player's character has in view, and stays for a moment after that.
class UIFieldTargetInfo final : public UIView {
public:
    /// Without a name it is the same as Hide.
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
