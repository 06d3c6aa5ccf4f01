#pragma once
#include "ui/ui_view.h"

namespace yondel {

/// Two buttons in one place, of which one is seen.
class TwoWayButton : public UIView {
public:
    void SetButtonMode(bool enabled);

private:
    Field<Ref<SceneObject>> enabledButton{"enabledButton"}, disabledButton{"disabledButton"};
};

/// Whether the heroes use their skills by themselves.
class UIActionAutoSkillButton final : public TwoWayButton {
public:
    void OnClickSkillOn();
    void OnClickSkillOff();

private:
    void OnAppear() override;
    void SwitchAiMode(std::uint32_t mode);

    Handlers<&UIActionAutoSkillButton::OnClickSkillOn, &UIActionAutoSkillButton::OnClickSkillOff> handlers;
};

/// Picks all heroes at once.
class UIActionAllTargetlButton final : public TwoWayButton {
public:
    void OnClickAllSelect();
    void OnClickAllCancel();

private:
    void OnAppear() override { SetButtonMode(false); }

    Handlers<&UIActionAllTargetlButton::OnClickAllSelect, &UIActionAllTargetlButton::OnClickAllCancel> handlers;
};

} // namespace yondel
