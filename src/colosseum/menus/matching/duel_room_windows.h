#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class TowerRankStepper;
class UIDuelMapSelectButton;

/// Lets the player create or join the room for a duel between two players who have agreed on a password.
class UIColosseumConfirmDuelRoomWindow final : public FieldWindow {
public:
    void OnClickNew();
    void OnClickJoin();

private:
    Handlers<&UIColosseumConfirmDuelRoomWindow::OnClickNew, &UIColosseumConfirmDuelRoomWindow::OnClickJoin> handlers;
};

/// Asks for the room's password; the last one is entered already.
class DuelRoomPasswordWindow : public FieldWindow {
public:
    DuelRoomPasswordWindow(); // defined where its widgets' classes are complete
    void OnClickOK();

protected:
    void OnAppear() override;
    /// `password` is trimmed and not empty.
    virtual void Request(const std::string& password) = 0;

private:
    Field<Ref<UIInput>> chatInput{"chatInput"};
    Handler<&DuelRoomPasswordWindow::OnClickOK> ok;
};

class UIColosseumCreateDuelRoomWindow final : public DuelRoomPasswordWindow {
public:
    UIColosseumCreateDuelRoomWindow(); // defined where its widgets' classes are complete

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
