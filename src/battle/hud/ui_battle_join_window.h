#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Asks whether the player wants to join a battle, watch it or ignore it.
class UIBattleJoinWindow final : public WindowBase {
public:
    static void Show(bool isEnterable, bool isVisitable);
    WindowTag GetTags() const override { return WindowTag::Field; }
    void OnJoin();
    void OnVisit();
    void OnCancel();

private:
    void SetUp(bool enterable, bool visitable);
    void OnAppear() override;
    void OnDisappear() override;

    Field<Ref<UIButton>> joinButton{"joinButton"}, visitButton{"visitButton"};
    Handlers<&UIBattleJoinWindow::OnJoin, &UIBattleJoinWindow::OnVisit, &UIBattleJoinWindow::OnCancel> handlers;
    BackKey<&UIBattleJoinWindow::OnCancel> backKey;
    bool isEnterable = false, isVisitable = false;
};

} // namespace yondel
