#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Asks for the name and the password of a new room. Stays open after the request, and keeps the texts for the next
/// time.
class UIInstanceDungeonRoomCreateWindow : public FieldWindow {
public:
    using OnConfirm = std::function<void(const std::string& roomName, const std::string& password)>;
    void Setup(Row<InstanceDungeonData> dungeon, OnConfirm onConfirm);
    void OnCheckUsePassword();
    void OnClickStartButton();

private:
    void OnCreate() override;

    Field<Ref<SceneObject>> passwordOkContainer{"passwordOkContainer"}, passwordNgContainer{"passwordNgContainer"};
    Field<Ref<UIInput>> roomNameInput{"roomNameInput"}, passwordInput{"passwordInput"};
    Field<Ref<UILabel>> explanationLabel{"explanationLabel"}, passwordInputOffLabel{"passwordInputOffLabel"};
    Field<Ref<UIToggle>> passwordCheckBox{"passwordCheckBox"};
    Handlers<&UIInstanceDungeonRoomCreateWindow::OnCheckUsePassword,
        &UIInstanceDungeonRoomCreateWindow::OnClickStartButton>
        handlers;
    bool allowsPassword = false;
    OnConfirm onClickConfirm;
};

} // namespace yondel
