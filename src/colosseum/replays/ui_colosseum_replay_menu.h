#pragma once
#include "colosseum/replays/replay_cell.h"
#include "colosseum/replays/replay_entry.h"
#include "protocol/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

#include <map>

namespace yondel {

class UIIcon;
class UIItemDataIcon;

/// One player of a battle in the list, with his deck.
class ReplaySideView final : public YondelBehaviour {
public:
    ReplaySideView(); // where the classes of its widgets are known
    void SetUp(const ReplayEntry::Side& side, std::function<void(std::size_t slot)> onClick);
    void OnClickSlot(int slot);

private:
    Field<Ref<UILabel>> PlayerNameLabel{"PlayerNameLabel"}, GuildNameLabel{"GuildNameLabel"};
    Field<std::vector<Ref<UIItemDataIcon>>> icons{"icons"};
    Handlers<&ReplaySideView::OnClickSlot> handlers;
    std::function<void(std::size_t)> onClickSlot;
};

class UIColosseumReplayMenuCell final : public ReplayCell {
public:
    enum class ReplayMenuType { MineHistory, WorldHistory, SingleHistory, Debug };

    UIColosseumReplayMenuCell(); // where the classes of its widgets are known
    /// `close` takes away what lists it, once its replay has begun.
    void SetData(const ReplayEntry& entry, ReplayMenuType type, std::function<void()> close);
    void OnClickShare() override;

private:
    void OnReplayStarted() override { SafeInvoke(closeAction); }

    Field<Ref<ReplaySideView>> leftTeamFormation{"leftTeamFormation"}, rightTeamFormation{"rightTeamFormation"};
    Field<Ref<UILabel>> dateLabel{"dateLabel"}, coolCountLabel{"coolCountLabel"};
    ReplayMenuType menuType = ReplayMenuType::MineHistory;
    std::function<void()> closeAction;
};

/// The player's last battles, or those that others have shared, class by class.
class UIColosseumReplayMenu final : public FieldWindow {
public:
    using ListType = UIColosseumReplayMenuCell::ReplayMenuType;

    UIColosseumReplayMenu(); // where the classes of its widgets are known
    /// Of the first two types.
    void CreateList(ListType type);
    /// One battle with the decks of the recording that was read last, only to be looked at.
    void CreateSingleView(const colosseum_history_struct& history);
    void OpenGuildShareDialog(std::uint32_t historyId);
    /// The menu steps aside for it.
    void OpenCharacterInfo(const ReplayEntry::Side& side, std::size_t slot);

    void OnClickLeftArrowButton() { StepRank(-1); }
    void OnClickRightArrowButton() { StepRank(1); }
    void SendGuildShare();
    void CloseGuildShareDialog() { guildShareArea->SetActive(false); }

private:
    void OnAppear() override;
    void StepRank(int step);
    void ShowFrame(ListType type);
    void ShowEntries();
    void ShowCells(const std::vector<ReplayEntry>& entries);
    bool CanDisplayReplayCell(std::uint32_t type) const;
    void OnRcvHistoryData(const A2C_response_colosseum_history_data& answer);
    void OnRcvShareUpdate(const A2C_response_colosseum_share_update& answer);
    void OnRcvGuildShare(const A2C_response_colosseum_history_guild_share& answer);

    using Self = UIColosseumReplayMenu;
    Field<Ref<UITable>> scrollTable{"scrollTable"};
    Field<Template<UIColosseumReplayMenuCell>> cell{"cellTemplate"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, rankLabel{"rankLabel"};
    Field<Ref<UIIcon>> rankIcon{"rankIcon"};
    Field<Ref<SceneObject>> classArea{"classArea"}, guildShareArea{"guildShareArea"}, emptyLabel{"emptyLabel"};
    Field<Ref<UIInput>> guildShareInput{"guildShareInput"};
    Handlers<&Self::OnClickLeftArrowButton, &Self::OnClickRightArrowButton, &Self::SendGuildShare,
        &Self::CloseGuildShareDialog>
        handlers;

    CellList<UIColosseumReplayMenuCell> cellList;
    ListType replayMenuType = ListType::MineHistory;
    std::uint32_t rank = 1, HistoryID = 0;
    std::map<std::uint32_t, std::vector<colosseum_history_struct>> worldHistoryCache; // by class
};

} // namespace yondel
