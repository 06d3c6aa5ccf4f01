#pragma once
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;

/// Asks whether the player wants to use tickets to enter an area or a dungeon. Closes at once if no ticket is needed.
class UIUseTicketSelectionWindow : public FieldWindow {
public:
    /// `distributionHour`: the hour at which tickets are handed out. A player with too few tickets is told it.
    void SetUp(std::uint32_t worldAreaCode, int distributionHour, const std::string& title);
    /// `isCheckBox`: here the player can also choose whether to join a party automatically, unless the dungeon has an
    /// annotation.
    void SetUpForInstanceDungeon(std::uint32_t dungeonCode, const std::string& title, bool isCheckBox);
    /// Whether the player has agreed. Read it when the window has closed.
    bool Result = false;

    void OnConfirmButton();
    void OnCloseButton() { Close(); }
    void OnClickCheckbox();

private:
    struct Entry {
        std::uint64_t ticketCode = 0;
        std::uint32_t ticketCount = 0, limitTime = 0; // limitTime is in seconds
        std::string_view annotation{};                // shown instead of the time limit
        std::string emptyMessage{};
        bool isCheckBox = false;
    };
    void Show(const std::string& title, const Entry& newEntry);
    bool HasTickets() const;

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, limitTimeLabel{"limitTimeLabel"}, annotationLabel{"annotationLabel"},
        remainTicketLabel{"remainTicketLabel"}, messageLabel{"messageLabel"}, descriptionLabel{"descriptionLabel"},
        ticketNameLabel{"ticketNameLabel"};
    Field<Ref<SceneObject>> limitTimeRoot{"limitTimeRoot"};
    Field<Ref<UIToggle>> checkBoxToggle{"checkBoxToggle"};
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    using Window = UIUseTicketSelectionWindow;
    Handlers<&Window::OnConfirmButton, &Window::OnCloseButton, &Window::OnClickCheckbox> handlers;

    Entry entry;
};

/// The player chooses how long to stay in an area: each batch of tickets buys some minutes.
class UIUseMultiTicketSelectionWindow : public FieldWindow {
public:
    /// Calls `cancel` at once if the area needs no ticket.
    void SetUp(
        std::uint32_t worldAreaCode, std::function<void(stack_item_struct)> confirm, std::function<void()> cancel);
    void OnConfirmButton();
    void OnCloseButton() { OnClickClose(); }
    void OnClickClose() override;

private:
    Field<Ref<UILabel>> limitTimeLabel{"limitTimeLabel"}, itemNameLabel{"itemNameLabel"},
        itemDescriptionLabel{"itemDescriptionLabel"}, possetionitemCountLabel{"possetionitemCountLabel"};
    Field<Ref<UIIcon>> itemIcon{"itemIcon"};
    Field<Ref<CountPicker>> countPicker{"countPicker"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Handlers<&UIUseMultiTicketSelectionWindow::OnConfirmButton, &UIUseMultiTicketSelectionWindow::OnCloseButton>
        handlers;

    std::uint64_t ticketCode = 0;
    std::function<void(stack_item_struct)> OnClickConfirm;
    std::function<void()> OnClickCancel;
};

} // namespace yondel
