#pragma once
#include "battle/battle_result.h"
#include "battle/results/finish_panel.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// Shows a defeat. If the battle allows it, offers for a limited time to revive the party for stones, the paid
/// currency.
class UIBattleLoseWindow final : public FinishPanel {
public:
    void Init(const DataResultLose& result);
    bool IsRecovering() const { return isRecovering; }
    void OnGiveUpButton();
    void OnRetryButton();

private:
    void OnDisappear() override;
    Routine CountDown(std::uint64_t timeout);
    void OpenRizainWindow();
    void OpenPurchase();
    void Revive();

    Field<Ref<SceneObject>> objContinue{"objContinue"}, objNotContinue{"objNotContinue"};
    Field<Ref<UILabel>> timeoutLabel{"timeoutLabel"}, descriptionLabel{"descriptionLabel"};
    Handlers<&UIBattleLoseWindow::OnGiveUpButton, &UIBattleLoseWindow::OnRetryButton> handlers;
    std::uint32_t useStone = 0, haveStone = 0;
    bool mayContinue = false, isRecovering = false;
};

/// Asks for confirmation before the player runs away.
class UIBattleEscapeWindow final : public UIView {
public:
    void Init(bool isEnigmaMode);

private:
    void ClickEscapeButton();
    void ClickCancelButton() { object.SetActive(false); }
};

} // namespace yondel
