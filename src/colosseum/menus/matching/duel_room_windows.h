#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class TowerRankStepper;
class UIDuelMapSelectButton;

/// A duel between two who have agreed on a password: the one makes the room, the other joins it.
class UIColosseumConfirmDuelRoomWindow final : public FieldWindow {
public:
    void OnClickNew();
    void OnClickJoin();

private:
    Handlers<&UIColosseumConfirmDuelRoomWindow::OnClickNew, &UIColosseumConfirmDuelRoomWindow::OnClickJoin> handlers;
};

/// Offers the password that was used last.
class DuelRoomPasswordWindow : public FieldWindow {
public:
    DuelRoomPasswordWindow(); // where the classes of its widgets are known
    void OnClickOK();

protected:
    void OnAppear() override;
    /// The password is trimmed, and not empty.
    virtual void Request(const std::string& password) = 0;

private:
    Field<Ref<UIInput>> chatInput{"chatInput"};
    Handler<&DuelRoomPasswordWindow::OnClickOK> ok;
};

class UIColosseumCreateDuelRoomWindow final : public DuelRoomPasswordWindow {
public:
    UIColosseumCreateDuelRoomWindow(); // where the classes of its widgets are known

private:
    void OnAppear() override;
    void Request(const std::string& password) override;

    Field<Ref<TowerRankStepper>> towerRank{"towerRank"};
    Field<Ref<UIToggle>> limitParamToggle{"limitParamToggle"}, mapSelectToggle{"mapSelectToggle"};
    Field<Ref<UIDuelMapSelectButton>> mapSelect{"mapSelect"};
};

class UIColosseumJoinDuelRoomWindow final : public DuelRoomPasswordWindow {
    void Request(const std::string& password) override;
};

} // namespace yondel
