/*
 * Fetches the result of an offline search from the server, keeps it until its window takes it, and
 * tells whether and where the party can search. RequestSearchResult sends the request, and the
 * handler from InitializeManager stores the answer and raises OnResult. RequestOpenResultUI then
 * hands the model to the window and leaves an empty one behind.
 */
#include "field/map/auto_search/auto_search_manager.h"

#include "boot/game_main_object.h"
#include "boot/title/title_scene.h"
#include "field/map/auto_search/ui_auto_search_result.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/world_table_helper.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

AutoSearchResultModel::AutoSearchResultModel(const autosearch_result_struct& result)
    : checkSecond(result.checksecond), EarnedExperience(result.experience), EarnedGold(result.gold),
      ExpResults(result.characters)
{
    // Rewards may name an item more than once: codes 5, 7, 5 with counts 2, 1, 3 become 5 with
    // count 5 and 7 with count 1.
    for (const stack_item_struct& item : result.reward) {
        const auto same = std::ranges::find(EarnedStackedItems, item.itemcode, &stack_item_struct::itemcode);
        if (same == EarnedStackedItems.end())
            EarnedStackedItems.push_back(item);
        else
            same->count += item.count;
    }
    std::ranges::stable_sort(
        EarnedStackedItems, {}, [](const auto& item) { return OrEmpty(StackItemInventoryInfo(item).Data()).index; });
    for (const characterinformation_struct& monster : result.monster)
        EarnedMonsters.push_back({.itemcode = monster.code, .count = 1});
    std::ranges::sort(EarnedMonsters, {}, &stack_item_struct::itemcode);
}

bool AutoSearchResultModel::IsEmpty() const
{
    // checkSecond is left out, so a search that took time but earned nothing counts as empty.
    return ExpResults.empty() && EarnedStackedItems.empty() && EarnedMonsters.empty() && EarnedGold == 0 &&
           EarnedExperience == 0;
}

void AutoSearchManager::InitializeManager()
{
    Receiver().On<A2C_response_autosearch_result>(*this, [this](const auto& answer) {
        // Stored before the event, so that listeners already see the new result.
        resultModel = AutoSearchResultModel(answer.resultdata);
        OnResult();
    });
}

void AutoSearchManager::FinalizeManager()
{
    // The handler holds this, so it has to go before the instance does.
    Receiver().Off(*this);
    RemoveInstance();
}

void AutoSearchManager::RequestSearchResult()
{
    // Without a sender the flag stays unset, so a later call can still send the request.
    if (NetworkManager::ExistSender() && !std::exchange(isRequested, true))
        Sender().Send(C2A_request_autosearch_result{});
}

void AutoSearchManager::RequestOpenResultUI()
{
    // The result is moved out only when the window is set up; until then HasAutoSearchResult still
    // reports it.
    WindowManager::CreateAndOpen<UIAutoSearchResult>(
        WhileAlive(*this, [this](UIAutoSearchResult& window) { window.Setup(std::exchange(resultModel, {})); }));
}

void AutoSearchManager::RequestOpenDetailUI() { WindowManager::CreateAndOpen(WindowIndex::AutoSearchDetail); }

void AutoSearchManager::RequestStartAutoResearch()
{
    Ask("DIC_AUTO_SEARCH_START_DIALOG", [] {
        if (GameMainObject::IsOfflineMode())
            TitleScene::RequestSceneMove();
        else if (const auto& network = NetworkManager::GetInstance())
            network->DisconnectServer();
    });
}

bool AutoSearchManager::CanUseAutoSearch()
{
    const std::uint32_t level = YondelFacilityInstallModel::Get().WarpFacilityLevel();
    // Level 0 is refused even if the setting is 0.
    return level != 0 && level >= GameSettingsHelper::EnableAutoSearchWarpLv;
}

Row<AutoSearchAreaData> AutoSearchManager::GetSearchAreaData()
{
    const auto area = WorldAreaTableHelper::Get(UserInfoModel::Get().MasterAreaCode);
    // An area without a row in the table uses the default search area.
    return AutoSearchTableHelper::GetAutoSearchArea(
        area ? area->autosearchCode : GameSettingsHelper::AutoSearchDefaultAreaCode.Value());
}

} // namespace yondel
