#pragma once
#include "menus/presents/present_filter.h"
#include "menus/presents/present_model.h"
#include "menus/presents/reward_window.h"
#include "modes/shared/pending_request.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"

namespace yondel {

class UIInventorySortButton;

/// A present with its remaining time, or with the date on which it was received or expired.
class UIPresentItemCell : public YondelBehaviour {
public:
    void SetUp(const PresentInfo& present);
    void OnClickReceiveButton() { PresentModel::Get().RequestGetPresents({mailId}); }

private:
    void ShowDate(std::optional<DateTime> date, std::string_view key, const Color& color);
    void ShowTimeLeft(TimeSpan left);

    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemDescriptionLabel{"itemDescriptionLabel"},
        itemCountLabel{"itemCountLabel"}, termLabel{"termLabel"}, remainTimeLabel{"remainTimeLabel"},
        receivedDateLabel{"receivedDateLabel"};
    Field<std::uint32_t> lessDay{"lessDay", 3}; // warns while at most this many full days are left
    Field<Color> remainTimeColor{"remainTimeColor", Color{1, 1, 1}},
        lessRemainTimeColor{"lessRemainTimeColor", Color{1, 0.5f, 0.45f}},
        receivedDateColor{"receivedDateColor", Color{0.6f, 0.9f, 0.6f}},
        disposedDateColor{"disposedDateColor", Color{0.7f, 0.7f, 0.75f}};
    Field<Ref<UIButton>> receiveButton{"receiveButton"};
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Handlers<&UIPresentItemCell::OnClickReceiveButton> handlers;
    std::uint64_t mailId = 0;
};

/// Shows the present that the player has just taken.
class UIPresentReceivedWindow : public FieldWindow {
public:
    void SetUp(const PresentInfo& present);

private:
    Field<Ref<UILabel>> itemCountLabel{"itemCountLabel"};
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
};

/// The presents that wait for the player, and the log of earlier ones.
class UIPresentBoxWindow : public RewardListWindow {
public:
    enum class ListMode { ALL, LIMITED, UNLIMITED, LOG };

    /// Requests the presents in the box and the log.
    void SetUp();
    void OnReceiveAllButton();
    void OnClickFIlter();

private:
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override { listing.End(); }
    /// Returns false without a connection.
    bool AwaitPages();
    void OnPresentListUpdated(std::uint32_t list);
    void OnPresentReceived(std::uint32_t result, const std::vector<PresentInfo>& presents);
    Routine ShowReceived(PresentInfo present, Running earlier);
    std::vector<PresentInfo> Listed() const;
    void RefleshList() { ShowList(true); }
    void ShowList(bool fromStart);

    Field<Ref<UIToggle>> allTab{"allTab"}, limitedTab{"limitedTab"}, unlimitedTab{"unlimitedTab"}, logTab{"logTab"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIPresentItemCell>> itemCellBase{"itemCellBase"};
    Field<Ref<UIButton>> allReceiveButton{"allReceiveButton"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"}, countLabel{"countLabel"}, noPresentLabel{"noPresentLabel"};
    Field<Ref<UIInventorySortButton>> sortButton{"sortButton"};
    Field<Ref<SceneObject>> filterMark{"filterMark"};
    Handlers<&UIPresentBoxWindow::OnReceiveAllButton, &UIPresentBoxWindow::OnClickFIlter> handlers;

    static inline FilterContitions filterContitions; // kept until the game is closed
    Tabs<ListMode> tabs;
    CarouselList<UIPresentItemCell, PresentInfo> rows;
    PendingRequest listing;
    bool hasNewPage = false; // a page has come since the wait began
    Running showing;         // the window for the latest received present
};

} // namespace yondel
