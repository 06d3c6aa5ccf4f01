#pragma once
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;

/// Asks whether the player gives a ticket to enter an area or a dungeon. For one that needs none it closes at once.
class UIUseTicketSelectionWindow : public FieldWindow {
public:
    /// A player without tickets is told the hour at which they are handed out.
    void SetUp(std::uint32_t worldAreaCode, int distributionHour, const std::string& title);
    /// With `isCheckBox` he chooses whether his party comes along.
    void SetUpForInstanceDungeon(std::uint32_t dungeonCode, const std::string& title, bool isCheckBox);
    /// His answer, once it has closed.
    bool Result = false;

    void OnConfirmButton();
    void OnCloseButton() { Close(); }
    void OnClickCheckbox();

private:
    struct Entry {
        std::uint64_t ticketCode = 0;
        std::uint32_t ticketCount = 0, limitTime = 0; // seconds
        std::string_view annotation{};                // in the place of the time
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

/// The player chooses how long he stays in an area: each batch of tickets buys some minutes.
class UIUseMultiTicketSelectionWindow : public FieldWindow {
public:
    /// An area that needs no ticket cancels at once.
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
