#include "menus/dungeons/dungeon_windows.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/room_windows.h"
#include "shop/item_use/ticket_windows.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

#include <set>

namespace yondel {
namespace {

void CreateRoomForTicket(Row<InstanceDungeonData> dungeon, const std::string& roomName, const std::string& password)
{
    WindowManager::CreateAndOpen<UIUseTicketSelectionWindow>([=](UIUseTicketSelectionWindow& tickets) {
        OnceClosed(tickets, [=, &tickets] {
            if (tickets.Result)
                InstanceDungeonModel::Get().RequestCreateInstanceLightDungeon(dungeon->code, roomName, password);
        });
        tickets.SetUpForInstanceDungeon(dungeon->code, std::string(dungeon->name), false); // which may close it
    });
}

} // namespace

UIInstanceDungeonPasswordInputWindow::UIInstanceDungeonPasswordInputWindow() = default;

void UIInstanceDungeonPasswordInputWindow::OnCreate()
{
    passwordInput->SetDefaultText(TextOf("DIC_INSTANCE_DUNGEON_MENU_PASSWORD_DEFAULT_MESSAGE"));
}

void UIInstanceDungeonPasswordInputWindow::OnDisappear()
{
    if (passwordInput) passwordInput->SetValue("");
}

void UIInstanceDungeonPasswordInputWindow::OnClickStartButton()
{
    const std::string password = passwordInput->Value();
    if (password.empty()) return Tell("DIC_INSTANCE_DUNGEON_MENU_PASSWORD_EMPTY_MESSAGE");
    SafeInvoke(onClickConfirm, password);
}

UIInstanceLightDungeonMenuWindow::UIInstanceLightDungeonMenuWindow() = default;

void UIInstanceLightDungeonMenuWindow::OnAppear()
{
    using enum WindowIndex;
    using Part = FieldMenuTemporarilyHideInfo;
    Hear(InstanceDungeonModel::Get().OnUpdateInstanceDungeonList,
        [this](const std::vector<instancedungeon_list_struct>& dungeons) {
            if (!roomList->IsSuspended) UIUtility::SetActive(noRoomObj, dungeons.empty());
        });
    BlurWhileOpen();
    HideWhileOpen({FieldMenu, ExpandMap, QuestList, DungeonResultWindow, QuestDetailWindow, LotteryPurchaseDialog,
        InformationFromBattleDefeat, SnsPhotoModeWindow, SnsFellaryDialog, EventSceneMenu, ChatWindow, BattleMain,
        StoneDetailWindow, UserInformation, {FieldMenu, Part::SwitchHomeButton}, {FieldMenu, Part::HideFieldUIElements},
        {FieldMenu, Part::ForceCloseFieldMenuBar}});
    WindowManager::Close(FieldPartyWindow);
}

void UIInstanceLightDungeonMenuWindow::Setup(std::uint32_t code)
{
    dungeonData = InstanceDungeonTableHelper::Get(code);
    if (!dungeonData) {
        Log(LogKind::Error, Format("there is no instance dungeon {0}", code));
        return Close();
    }
    UIUtility::SetActive(noRoomObj, true);
    roomList->Setup(code);
    ShowRewards();
    ShowTitle();
    UIUtility::SetLabelText(bossDescriptionLabel, std::string(dungeonData->bossExplanation));
    SetTextKey(difficultyLabel, "DIC_INSTANCE_DUNGEON_DIFFICULTY_" + std::to_string(dungeonData->difficulty));
}

std::vector<std::uint64_t> UIInstanceLightDungeonMenuWindow::RewardsOf(const InstanceDungeonData& dungeon)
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

void UIInstanceLightDungeonMenuWindow::ShowRewards()
{
    const auto items = RewardsOf(*dungeonData);
    for (std::size_t i = 0; i < personalRewardIcons.size(); ++i) {
        UIUtility::SetActive(personalRewardIcons[i], i < items.size());
        if (i < items.size()) personalRewardIcons[i]->Show(ItemTableHelper::GetItemData(items[i], true));
    }
}

void UIInstanceLightDungeonMenuWindow::ShowTitle()
{
    UIUtility::SetSprite(bgSprite, std::string(dungeonData->titleBgSpriteName), true);
    UIUtility::SetSprite(bossSprite, std::string(dungeonData->bossSpriteName), true);
    if (!titleTexture) return;
    titleTexture->SetTexture(nullptr);
    ResourcesManager::GetInstance().LoadDungeonTitleTexture(dungeonData->titleTextureName,
        WhileAlive(*this, [this, dungeon = dungeonData](const std::shared_ptr<Texture>& title) {
            if (!title || dungeon != dungeonData) return;
            titleTexture->SetTexture(title);
            titleTexture->MakePixelPerfect();
        }));
}

void UIInstanceLightDungeonMenuWindow::OnClickSearchButton()
{
    if (!dungeonData) return;
    WindowManager::CreateAndOpen<UIInstanceDungeonRoomListWindow>(
        WhileAlive(*this, [this](UIInstanceDungeonRoomListWindow& search) {
            roomList->IsSuspended = true;
            search.Setup(dungeonData->code);
            search.ActionOnClose.SetOnly(*this, [this](WindowBase&) { roomList->IsSuspended = false; });
        }));
}

void UIInstanceLightDungeonMenuWindow::OnClickCreateButton()
{
    if (!dungeonData) return;
    WindowManager::CreateAndOpen<UIInstanceDungeonRoomCreateWindow>(
        [dungeon = dungeonData](UIInstanceDungeonRoomCreateWindow& window) {
            window.Setup(*dungeon, std::bind_front(CreateRoomForTicket, dungeon));
        });
}

} // namespace yondel
