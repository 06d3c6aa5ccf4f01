#pragma once
#include "masterdata/records.h"
#include "modes/shared/countdown_label.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIFieldMenuMemberListDetailCell;

/// The members of a room, and how many of them are alive.
class UIInstanceDungeonMembers : public YondelBehaviour {
public:
    void Show(const std::vector<instancedungeon_account_data_struct>& members, std::uint32_t playerLimit);

private:
    Field<Template<UIFieldMenuMemberListDetailCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UITable>> grid{"grid"};
    Field<Ref<UILabel>> joinMemberNumLabel{"joinMemberNumLabel"}, joinMemberMaxLabel{"joinMemberMaxLabel"},
        aliveMemberNumLabel{"aliveMemberNumLabel"};
    CellList<UIFieldMenuMemberListDetailCell> memberCells;
};

/// Asks whether the player pays a ticket to join this room. Closes at once if the dungeon needs no ticket.
class UIInstanceDungeonJoinRoomWindow : public FieldWindow {
public:
    /// Requests the room's members from the server.
    void SetUp(const InstanceDungeonData& dungeon, const instancedungeon_list_struct& room);
    /// The player's answer, once the window has closed.
    bool Result = false;
    void OnConfirmButton();
    void OnClickCheckbox();

private:
    void OnAppear() override;
    void OnUpdate() override { timeLeft.Update(); }
    void ShowTicket(const InstanceDungeonData& dungeon);

    Field<Ref<SceneObject>> objNonLightSet{"objNonLightSet"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, limitTimeLabel{"limitTimeLabel"},
        remainTicketLabel{"remainTicketLabel"}, messageLabel{"messageLabel"}, descriptionLabel{"descriptionLabel"},
        ticketNameLabel{"ticketNameLabel"};
    Field<Ref<UIToggle>> checkBoxToggle{"checkBoxToggle"};
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<Ref<UIInstanceDungeonMembers>> members{"members"};
    Handlers<&UIInstanceDungeonJoinRoomWindow::OnConfirmButton, &UIInstanceDungeonJoinRoomWindow::OnClickCheckbox>
        handlers;
    CountdownLabel timeLeft;
    std::uint32_t roomId = 0, playerLimit = 0;
};

/// The room that the player is in.
class UIInstanceDungeonRoomDetailWindow : public FieldWindow {
public:
    void Setup();

private:
    void OnAppear() override;
    void OnUpdate() override { timeLeft.Update(); }
    void OnUpdateInstanceDungeonLimitTime(std::uint64_t limit);

    Field<Ref<UILabel>> roomNameLabel{"roomNameLabel"}, bossNameLabel{"bossNameLabel"},
        remainTimeLabel{"remainTimeLabel"}, passwordLabel{"passwordLabel"};
    Field<Ref<UIItemDataIcon>> bossIcon{"bossIcon"};
    Field<Ref<UIProgressBar>> bossHpBar{"bossHpBar"};
    Field<Ref<SceneObject>> passwordRoot{"passwordRoot"};
    Field<Ref<UIInstanceDungeonMembers>> members{"members"};
    CountdownLabel timeLeft;
};

} // namespace yondel
