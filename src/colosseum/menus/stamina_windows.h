#pragma once
#include "colosseum/menus/colosseum_start.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Tells the player that they have no stamina left: they may fight all the same, or buy more.
class UIColosseumStaminaShortageWindow final : public FieldWindow {
public:
    void Setup(const ColosseumStart& wanted);
    void OnClickYes();
    void OnClickRecovery();

private:
    void OnDisappear() override;
    Field<Ref<SceneObject>> recoveryButtonObject{"recoveryButtonObject"};
    Handlers<&UIColosseumStaminaShortageWindow::OnClickYes, &UIColosseumStaminaShortageWindow::OnClickRecovery>
        handlers;

    ColosseumStart start;
    bool goesOn = false;
};

class UIColosseumStaminaRecoveryWindow final : public FieldWindow {
public:
    UIColosseumStaminaRecoveryWindow(); // defined where its widgets' classes are complete
    void Setup(enum_colosseum_type::type newType);
    void OnClickYes();

private:
    void OnDisappear() override { ColosseumStart::Abandon(); }
    std::uint32_t NeedStone() const;

    Field<Ref<UILabel>> stackStoneCountLabel{"stackStoneCountLabel"}, needStoneCountLabel{"needStoneCountLabel"};
    Field<Ref<UIItemDataIcon>> stoneIcon{"stoneIcon"};
    Handlers<&UIColosseumStaminaRecoveryWindow::OnClickYes> handlers;

    enum_colosseum_type::type type{};
};

} // namespace yondel
