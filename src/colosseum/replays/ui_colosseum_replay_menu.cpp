/*
 * Fills a window with battles, each shown with both decks and the actions that suit the kind of
 * list. CreateList and StepRank pick what to show, ShowEntries turns raw battles into entries, and
 * ShowCells keeps these in `listed`, from which MakeCells builds a few cells per frame. ShowFrame
 * has to run before the cells are made, since it sets the `replayMenuType` that they receive. For
 * shared battles, StepRank asks the server for a rank class and shows what the cache holds
 * meanwhile; OnRcvHistoryData then shows the list again.
 */
#include "colosseum/replays/ui_colosseum_replay_menu.h"

#include "boot/common_dialog_template.h"
#include "characters/menu/character_window.h"
#include "colosseum/battle/colosseum_character.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "colosseum/teams/colosseum_formation.h"
#include "core/game_time.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "protocol/colosseum.h"
#include "ui/dialog/notices.h"
#include "ui/layout/icon.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using Menu = UIColosseumReplayMenu;

Menu& TheMenu() { return *Ref(WindowManager::GetWindow<Menu>()); }

} // namespace

ReplaySideView::ReplaySideView() = default;

void ReplaySideView::SetUp(const ReplayEntry::Side& side, std::function<void(std::size_t)> onClick)
{
    onClickSlot = std::move(onClick);
    ShowPlayersName(PlayerNameLabel, side.player.name);
    ShowPlayersName(GuildNameLabel, side.player.guild.guild_name);
    for (std::size_t slot = 0; slot < icons.size(); ++slot) {
        // The icons decide how many slots there are: with 10 icons and a team of 8, the last two
        // are hidden, and team members past the last icon are left out. A null result hides its
        // icon too, and OnClickSlot ignores hidden icons.
        const auto character = slot < side.team.size() ? CharacterDataOf(side.team[slot]) : nullptr;
        icons[slot]->object.SetActive(character != nullptr);
        if (character) icons[slot]->Show(character);
    }
}

void ReplaySideView::OnClickSlot(int slot)
{
    const auto index = static_cast<std::size_t>(slot);
    if (onClickSlot && icons.at(index)->object.Active()) onClickSlot(index);
}

UIColosseumReplayMenuCell::UIColosseumReplayMenuCell() = default;

void UIColosseumReplayMenuCell::SetData(const ReplayEntry& entry, ReplayMenuType type, std::function<void()> close)
{
    using enum ReplayMenuType;
    const colosseum_history_struct& history = entry.history;
    menuType = type;
    closeAction = std::move(close);
    SetBattle(history.id, static_cast<enum_colosseum_type::type>(history.type), history.starttime);
    replayFilePath = entry.fileName;
    const auto show = [this](ReplaySideView& view, const ReplayEntry::Side& side) {
        // The handler keeps its own copy of the side, because `entry` may belong to a list that
        // ShowCells replaces. The kind of list is read at the time of the click.
        view.SetUp(side, [this, side](std::size_t slot) {
            if (menuType == MineHistory) TheMenu().OpenCharacterInfo(side, slot);
        });
    };
    show(*leftTeamFormation, entry.left);
    show(*rightTeamFormation, entry.right);
    const std::uint32_t leftState = entry.left.player.state;
    ShowResult(leftState);
    // After a draw, both sides look like the winner's.
    const auto paint = [](const Ref<UISprite>& side, bool hasLost) {
        UIUtility::SetSprite(side, hasLost ? "replay_lose_bg" : "replay_win_bg", true);
    };
    paint(leftBgSprite, leftState == enum_colosseum_result_state::lose);
    paint(rightBgSprite, leftState == enum_colosseum_result_state::win);
    UIUtility::SetLabelText(dateLabel,
        Calendar(ColosseumManager::BeganAt(history.starttime), Zone::Local).Text(TextOf("DIC_COLOSSEUM_REPLAY_DATE")));
    UIUtility::SetLabelText(coolCountLabel, type == WorldHistory ? Format("★ {0}", history.favorite) : "");
    // From here on, each return fixes what the cell offers: sharing for an own battle, nothing for
    // a single one, the file alone for Debug, and all the rest for a shared one. The OR gives 1 if
    // one team's value is 1 and the other's is 0 or 1.
    if (type == MineHistory) return OfferSharing((history.team1share | history.team2share) == 1);
    if (type == SingleHistory) return;
    OfferFile();
    if (type == Debug) return;
    OfferCool(history.season_id);
    shareButton->SetActive(true);
}

void UIColosseumReplayMenuCell::OnClickShare()
{
    menuType == ReplayMenuType::MineHistory ? ReplayCell::OnClickShare() : TheMenu().OpenGuildShareDialog(historyId);
}

Menu::UIColosseumReplayMenu() = default;

void Menu::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow, {WindowIndex::FieldMenu, 4},
        {WindowIndex::FieldMenu, 2}, WindowIndex::ExpandMap});
    Hear<&Self::OnRcvHistoryData, &Self::OnRcvShareUpdate, &Self::OnRcvGuildShare>();
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    // StepRank counts on from this rank. Clearing the cache keeps battles of an earlier opening
    // from showing before the server has answered.
    rank = 1;
    worldHistoryCache.clear();
}

void Menu::ShowFrame(ListType type)
{
    const bool isWorld = type == ListType::WorldHistory;
    replayMenuType = type;
    classArea->SetActive(isWorld);
    CloseGuildShareDialog();
    SetTextKey(titleLabel, isWorld ? "DIC_COLOSSEUMREPLAY_TITLE_WORLDREPLAY" : "DIC_COLOSSEUM_TITLE_REPLAY");
}

void Menu::CreateList(ListType type)
{
    ShowFrame(type);
    type == ListType::WorldHistory ? StepRank(0) : ShowEntries();
}

void Menu::CreateSingleView(const colosseum_history_struct& history)
{
    ShowFrame(ListType::SingleHistory);
    ShowCells({ReplayEntry::OfRecorder(history)});
}

void Menu::StepRank(int step)
{
    const int classes = std::max(static_cast<int>(DuelRankingTableHelper::GetAll().size()), 1);
    // Ranks count from 1, so the sum works on rank - 1. Adding `classes` keeps the dividend from
    // going negative: with 5 classes, a step of -1 from rank 1 gives (0 - 1 + 5) % 5 + 1 = 5, and
    // a step of 1 from rank 5 gives 10 % 5 + 1 = 1. The minimum of one class avoids a division by
    // zero with an empty table.
    rank = static_cast<std::uint32_t>((static_cast<int>(rank) - 1 + step + classes) % classes + 1);
    const auto row = DuelRankingTableHelper::Get(rank);
    UIUtility::SetLabelText(rankLabel, std::string(OrEmpty(row).name));
    UIUtility::SetActive(rankIcon, row && row->icon);
    if (row && row->icon) rankIcon->Set(*row->icon);
    Sender().Send(C2A_request_colosseum_history_data{.rank_id = rank, .type = enum_colosseum_type::duel});
    ShowEntries();
}

bool Menu::CanDisplayReplayCell(std::uint32_t type) const
{
    const auto* menu = WindowManager::GetWindow<UIColosseumMenu>();
    const ColosseumMenuType from = menu ? menu->MenuTypeData : ColosseumMenuType::Duel;
    if (from == ColosseumMenuType::Duel)
        return type == enum_colosseum_type::duel || type == enum_colosseum_type::ordermatch;
    return from != ColosseumMenuType::DuelEvent || type == enum_colosseum_type::duel_event;
}

void Menu::ShowEntries()
{
    const bool isOwn = replayMenuType == ListType::MineHistory;
    std::vector<ReplayEntry> entries;
    // For a class without an answer so far, `[]` adds an empty list, and the empty label shows.
    for (const auto& history : isOwn ? ColosseumModel::Get().colosseumHistoryList : worldHistoryCache[rank]) {
        if (!CanDisplayReplayCell(history.type)) continue;
        if (auto entry = isOwn ? ReplayEntry::OfOwn(history) : ReplayEntry::OfWorld(history))
            entries.push_back(std::move(*entry));
    }
    ShowCells(std::move(entries));
}

void Menu::ShowCells(std::vector<ReplayEntry> entries)
{
    listed = std::move(entries);
    UIUtility::SetActive(emptyLabel, listed.empty());
    // Without this, MakeCells would take the old cells for cells of the new entries and leave them
    // as they are.
    cellList.Clear();
    MakeCells();
}

/// Each cell has twenty heroes, so a hundred cells at once would stop the game.
void Menu::MakeCells()
{
    constexpr std::size_t perFrame = 3;
    // The number of cells is also the position of the next entry to show: 7 entries give 3, 6 and
    // then 7 cells, after which the calls from OnUpdate return at once.
    const std::size_t before = cellList.size();
    if (before >= listed.size()) return;
    // Doesn't reopen the colosseum's menu, which would clear the values of the battle.
    const auto close = [this] {
        ClearAction();
        Close();
    };
    // The span starts at the first entry again, so `index` counts past the cells that were filled
    // earlier, and SetData runs just for the new ones.
    cellList.Refill(scrollTable, cell, std::span(listed).first(std::min(before + perFrame, listed.size())),
        [&, index = std::size_t{0}](auto& made, const ReplayEntry& entry) mutable {
            if (index++ >= before) made.SetData(entry, replayMenuType, close);
        });
}

void Menu::OnRcvHistoryData(const A2C_response_colosseum_history_data& answer)
{
    ColosseumModel::Get().TakeFavorites(answer.history);
    const auto& battles = answer.history.history;
    if (battles.empty()) return;
    // The whole answer is filed under the class of its first battle; an empty one names no class,
    // so the cache stays as it was. The player may have turned to another class since the request,
    // which is why the list is redrawn just for the class in view.
    worldHistoryCache[battles.front().replay_rank] = battles;
    if (replayMenuType == ListType::WorldHistory && battles.front().replay_rank == rank) ShowEntries();
}

void Menu::OnRcvShareUpdate(const A2C_response_colosseum_share_update& answer)
{
    if (answer.result != enum_result_state::success) return Tell("DIC_COLOSSEUMREPLAY_SHARE_ERROR");
    Tell("DIC_COLOSSEUMREPLAY_SHARE_SUCCESS");
    if (replayMenuType != ListType::MineHistory) return;
    for (const auto& made : cellList) made->OnShared(ColosseumModel::Get().sharedHistoryId);
}

void Menu::OpenGuildShareDialog(std::uint32_t historyId)
{
    // If the server has refused to share a battle, the player's text stays for another attempt with the same battle.
    if (std::exchange(HistoryID, historyId) != historyId) guildShareInput->SetValue("");
    guildShareArea->SetActive(true);
}

void Menu::SendGuildShare()
{
    Sender().Send(C2A_request_colosseum_history_guild_share{HistoryID, guildShareInput->Value()});
    // Doesn't wait for the answer, which goes to OnRcvGuildShare; the text stays in the input.
    CloseGuildShareDialog();
}

void Menu::OnRcvGuildShare(const A2C_response_colosseum_history_guild_share& answer)
{
    switch (answer.result) {
    case enum_result_state::error_guild_not_found:
        return Tell("DIC_COLOSSEUMREPLAY_GUILDSHARE_ERROR_FOUND");
    case enum_result_state::error_guild_already_share_history:
        return Tell("DIC_COLOSSEUMREPLAY_GUILDSHARE_DOUBLE_FAILE");
    case enum_result_state::error_ngword:
        return Tell("DIC_COLOSSEUMREPLAY_GUILDSHARE_ERROR_NG");
    case enum_result_state::error_invalid:
        return Tell("DIC_COLOSSEUMREPLAY_GUILDSHARE_ERROR_MAX");
    }
    if (answer.result != enum_result_state::success) CommonDialogTemplate::TellRefusal(answer.result);
}

void Menu::OpenCharacterInfo(const ReplayEntry::Side& side, std::size_t slot)
{
    object.SetActive(false); // closing the window would reopen the colosseum's menu
    WindowManager::CreateAndOpen<CharacterWindow>(
        WhileAlive(*this, [this, team = side.team, slot](CharacterWindow& window) {
            // `slot` fits the team because OnClickSlot passes on clicks on visible icons alone.
            // The team is captured as a copy, so the callback doesn't depend on the cell that
            // `side` came from.
            window.SetupColosseumCharacterLists(team.at(slot).serial, ColosseumFormationTeam(team).Characters());
            window.ToggleToStatsTab();
            window.SetWayBack(WhileAlive(*this, [this] {
                Open();
                CreateList(replayMenuType);
            }));
        }));
}

} // namespace yondel
