/*
 * Shows one instance dungeon with its boss, rewards and open rooms, and leads the player to
 * searching for or creating a room. Setup looks up the record that the other methods read, and
 * Reload draws it. Creating a room runs through a chain of windows: name and password first, then
 * the ticket, and the request goes out when the ticket window closes with a positive result.
 */
#include "modes/dungeons/dungeon_menu.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/rooms/room_list.h"
#include "modes/dungeons/rooms/ui_instance_dungeon_room_create_window.h"
#include "shop/item_use/ticket_windows.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

// The number is part of the text key: difficulty 2 reads DIC_INSTANCE_DUNGEON_DIFFICULTY_2, so a
// new difficulty needs a text of its own.
std::string DifficultyOf(const InstanceDungeonData& dungeon)
{
    return TextOf("DIC_INSTANCE_DUNGEON_DIFFICULTY_" + std::to_string(dungeon.difficulty));
}

} // namespace

std::string DungeonTitle(const InstanceDungeonData& dungeon)
{
    if (InstanceDungeonModel::IsLight(dungeon)) return std::string(dungeon.name);
    return TextOf("DIC_INSTANCE_DUNGEON_MENU_TITLE_FORMAT", dungeon.name, DifficultyOf(dungeon));
}

DungeonMenu::DungeonMenu() = default;

void DungeonMenu::OnAppear()
{
    using enum WindowIndex;
    ModeMenu::OnAppear();
    Hear(InstanceDungeonModel::Get().OnUpdateInstanceDungeonList,
        [this](const std::vector<instancedungeon_list_struct>& rooms) {
            // While the search window is open the list is suspended, and a reply must not change
            // this menu's notice about missing rooms.
            if (!roomList->IsSuspended) UIUtility::SetActive(noRoomObj, rooms.empty());
        });
    HideWhileOpen({FieldMenu, ExpandMap, QuestList, DungeonResultWindow, QuestDetailWindow, LotteryPurchaseDialog,
        InformationFromBattleDefeat, SnsPhotoModeWindow, SnsFellaryDialog, EventSceneMenu, BattleMain,
        StoneDetailWindow, UserInformation});
    WindowManager::Close(FieldPartyWindow);
}

void DungeonMenu::Setup(std::uint32_t code)
{
    dungeonData = InstanceDungeonTableHelper::Get(code);
    if (dungeonData) return Reload();
    Log(LogKind::Error, Format("there is no instance dungeon {0}", code));
    Close();
}

// Needs dungeonData to be set, as it is dereferenced without a check; Setup calls this after the
// lookup has succeeded.
void DungeonMenu::Reload()
{
    UIUtility::SetActive(noRoomObj, false); // whether there are rooms is unknown until the server replies
    roomList->Setup(dungeonData->code);
    const auto items = RewardsOf(*dungeonData);
    // The number of icons is fixed by the widget: spare ones are hidden, and rewards beyond the
    // last icon aren't shown.
    for (std::size_t i = 0; i < personalRewardIcons.size(); ++i) {
        UIUtility::SetActive(personalRewardIcons[i], i < items.size());
        if (i < items.size()) personalRewardIcons[i]->Show(ItemTableHelper::GetItemData(items[i], true));
    }
    bossIcon->SetupOnlyIcon(OrEmpty(dungeonData->bossIconData));
    UIUtility::SetLabelText(subTitleNameLabel, std::string(dungeonData->name));
    UIUtility::SetLabelText(bossNameLabel, std::string(dungeonData->bossName));
    UIUtility::SetLabelText(bossDescriptionLabel, std::string(dungeonData->bossExplanation));
    UIUtility::SetLabelText(difficultyLabel, DifficultyOf(*dungeonData));
    UIUtility::SetSprite(bgSprite, std::string(dungeonData->titleBgSpriteName), true);
    // Clears the title because a picture from an earlier dungeon could otherwise remain.
    if (dungeonData->titleTextureName.empty()) return title.Clear(titleTexture);
    title.Show(titleTexture, [&](auto& resources, auto onLoaded) {
        resources.LoadDungeonTitleTexture(dungeonData->titleTextureName, onLoaded);
    });
}

// Collects the displayed items, personal rewards before join rewards. Starting `seen` with 0 skips
// empty slots, and a reward code found in both lists is read once: personal {5, 0, 7} and join {7,
// 9} look up 5, 7 and 9. Just the reward codes are made distinct, so an item that occurs under two
// codes appears twice.
std::vector<std::uint64_t> DungeonMenu::RewardsOf(const InstanceDungeonData& dungeon)
{
    std::vector<std::uint64_t> items;
    std::set<std::uint32_t> seen{0};
    for (const auto& codes : {dungeon.personalRewardCode, dungeon.joinRewardCode}) {
        for (const std::uint32_t code : codes) {
            if (!seen.insert(code).second) continue;
            for (const auto& reward : InstanceDungeonRewardTableHelper::Get(code))
                if (reward->displayFlag != 0) items.push_back(reward->itemCode);
        }
    }
    return items;
}

// The callbacks hold copies of the dungeon row and of `then` instead of the menu, so they don't
// depend on the menu staying open.
void DungeonMenu::AskForTicket(std::function<void()> then) const
{
    WindowManager::CreateAndOpen<UIUseTicketSelectionWindow>(
        [dungeon = dungeonData, then](UIUseTicketSelectionWindow& tickets) {
            tickets.SetUpForInstanceDungeon(
                dungeon->code, DungeonTitle(*dungeon), !InstanceDungeonModel::IsLight(*dungeon));
            // If the window isn't open after its setup, there is no closing to wait for, and
            // `then` isn't called.
            if (!tickets.IsOpen()) return;
            OnceClosed(tickets, [then, &tickets] {
                if (tickets.Result) then();
            });
        });
}

void DungeonMenu::OnClickSearchButton()
{
    if (!dungeonData) return;
    WindowManager::CreateAndOpen<UIInstanceDungeonRoomListWindow>(
        WhileAlive(*this, [this](UIInstanceDungeonRoomListWindow& search) {
            // Suspended before the search is set up, so that the menu's notice stays as it is from
            // the start; closing the search lifts this again.
            roomList->IsSuspended = true;
            search.Setup(dungeonData->code);
            search.ActionOnClose.SetOnly(*this, [this](WindowBase&) { roomList->IsSuspended = false; });
        }));
}

void DungeonMenu::OnClickCreateButton()
{
    if (!dungeonData) return;
    const UIInstanceDungeonRoomCreateWindow::OnConfirm create =
        WhileAlive(*this, [this](const std::string& name, const std::string& password) {
            // The menu may be gone by the time the ticket is settled, so the inner callback uses
            // its own copies of the dungeon, name and password. The outer one needs the menu
            // itself and is therefore guarded by WhileAlive.
            AskForTicket([=, dungeon = dungeonData] {
                InstanceDungeonModel::Get().RequestCreateInstanceDungeon(*dungeon, name, password);
            });
        });
    WindowManager::CreateAndOpen<&UIInstanceDungeonRoomCreateWindow::Setup>(dungeonData, create);
}

} // namespace yondel
