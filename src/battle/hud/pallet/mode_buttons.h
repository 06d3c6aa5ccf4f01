#pragma once
#include "ui/ui_view.h"

namespace yondel {

/// Two buttons in the same place, only one of which is visible.
class TwoWayButton : public UIView {
public:
    void SetButtonMode(bool enabled);

private:
    Field<Ref<SceneObject>> enabledButton{"enabledButton"}, disabledButton{"disabledButton"};
};

/// Switches whether the heroes use their skills automatically.
class UIActionAutoSkillButton final : public TwoWayButton {
public:
    void OnClickSkillOn();
    void OnClickSkillOff();

private:
    void OnAppear() override;
    void SwitchAiMode(std::uint32_t mode);

    Handlers<&UIActionAutoSkillButton::OnClickSkillOn, &UIActionAutoSkillButton::OnClickSkillOff> handlers;
};

/// Selects all heroes at once.
class UIActionAllTargetlButton final : public TwoWayButton {
public:
    void OnClickAllSelect();
    void OnClickAllCancel();

private:
    void OnAppear() override { SetButtonMode(false); }

    Handlers<&UIActionAllTargetlButton::OnClickAllSelect, &UIActionAllTargetlButton::OnClickAllCancel> handlers;
};

/// Shows whether the heroes fight automatically. The player can't change it here.
class UIActionAiButton final : public UIView {
public:
    void OnRecvChangeAiMode(std::uint32_t /*objectid*/, std::uint32_t aimode) { SetIsActive(aimode != 0); }
    void SetIsActive(bool active);
    void Clear();

private:
    Field<Ref<SceneObject>> aiButtonObject{"aiButtonObject"}, enableContainer{"enableContainer"},
        disabledContainer{"disabledContainer"};
};

/// Shows whether the player gives orders to the whole team, in battles that have team orders.
class UIActionTeamOrderButton final : public UIView {
public:
    void SetIsActive(bool active);
    void SetEnable(bool enable);
    void OnRecvChangeTeamOrder(bool enable) { SetEnable(enable); }
    void Clear();

private:
    void OnAppear() override { SetEnable(false); }

    Field<Ref<SceneObject>> enableContainer{"enableContainer"}, disabledContainer{"disabledContainer"};
    bool isActive = false;
};

} // namespace yondel
