#pragma once
#include "colosseum/replays/replay_cell.h"
#include "colosseum/replays/replay_entry.h"
#include "protocol/colosseum_forward.h"
#include "protocol/structs_forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

#include <map>

namespace yondel {

class UIIcon;
class UIItemDataIcon;

/// One player of a battle in the list, with their deck.
class ReplaySideView final : public YondelBehaviour {
public:
    ReplaySideView(); // defined where its widgets' classes are complete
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

    UIColosseumReplayMenuCell(); // defined where its widgets' classes are complete
    /// `close` is called once the replay has begun; it closes the list.
    void SetData(const ReplayEntry& entry, ReplayMenuType type, std::function<void()> close);
    void OnClickShare() override;

private:
    void OnReplayStarted() override { SafeInvoke(closeAction); }

    Field<Ref<ReplaySideView>> leftTeamFormation{"leftTeamFormation"}, rightTeamFormation{"rightTeamFormation"};
    Field<Ref<UISprite>> leftBgSprite{"leftBgSprite"}, rightBgSprite{"rightBgSprite"};
    Field<Ref<UILabel>> dateLabel{"dateLabel"}, coolCountLabel{"coolCountLabel"};
    ReplayMenuType menuType = ReplayMenuType::MineHistory;
    std::function<void()> closeAction;
};

/// Lists the player's last battles, or the battles that others have shared, by rank class.
class UIColosseumReplayMenu final : public FieldWindow {
public:
    using ListType = UIColosseumReplayMenuCell::ReplayMenuType;

    UIColosseumReplayMenu(); // defined where its widgets' classes are complete
    /// `type` is MineHistory or WorldHistory.
    void CreateList(ListType type);
    /// Shows a single battle with the decks of the recording that was read last; it can't be played from here.
    void CreateSingleView(const colosseum_history_struct& history);
    void OpenGuildShareDialog(std::uint32_t historyId);
    /// Hides this window until the character window closes.
    void OpenCharacterInfo(const ReplayEntry::Side& side, std::size_t slot);

    void OnClickLeftArrowButton() { StepRank(-1); }
    void OnClickRightArrowButton() { StepRank(1); }
    void SendGuildShare();
    void CloseGuildShareDialog() { guildShareArea->SetActive(false); }

private:
    void OnAppear() override;
    void OnUpdate() override { MakeCells(); }
    void StepRank(int step);
    void ShowFrame(ListType type);
    void ShowEntries();
    void ShowCells(std::vector<ReplayEntry> entries);
    void MakeCells();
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
    std::vector<ReplayEntry> listed; // the first ones have cells
    ListType replayMenuType = ListType::MineHistory;
    std::uint32_t rank = 1, HistoryID = 0;
    std::map<std::uint32_t, std::vector<colosseum_history_struct>> worldHistoryCache; // keyed by rank class
};

} // namespace yondel
