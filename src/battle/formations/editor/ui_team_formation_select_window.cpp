/*
 * Lets the player choose a team's formation and get new ones or next levels. The selection window
 * remembers the choice as a formation group, not as a code, so it stays valid when the formation
 * gains a level. A cell's button opens the upgrade window, which shows the price and sends the
 * request. The selection window hears the success, asks for fresh data and redraws its rows when
 * the new list arrives. The team itself changes only when the player confirms, through the
 * callback given to Setup.
 */
#include "battle/formations/editor/ui_team_formation_select_window.h"

#include "battle/formations/battle_formation_model.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/ui/into_sight.h"

namespace yondel {
namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

const char* EnhanceKey(bool owned) { return owned ? "DIC_FORMATION_SELECT_ENHANCE" : "DIC_FORMATION_SELECT_GET"; }

/// Formations that the player doesn't own at any level and has a scroll for.
std::vector<Row<BattleFormationTableData>> LearnableFormations()
{
    // The scroll's effectParam is the code of the formation that it teaches. A scroll whose code
    // has no row in the table is skipped.
    std::vector<Row<BattleFormationTableData>> rows;
    for (const auto& scroll : ItemInventoryModel::Get().GetStackItemInventoryInfoListByEffectType(
             enum_stackeditem_effect_type::scroll_battleformation)) {
        const auto row = Find(Master().BattleFormationTable, scroll->Data()->effectParam);
        if (row && !BattleFormationModel::Get().OwnedOfGroup(row->formationGroup)) rows.push_back(row);
    }
    return rows;
}

} // namespace

void UITeamFormationDetailCell::Setup(const BattleFormationTableData& data)
{
    SetLabelText(titleLabel, std::string(data.name));
    SetLabelText(descriptionLabel, std::string(data.description));
    if (iconTexture) iconTexture->Set(OrEmpty(data.iconData));
}

void UITeamFormationSelectCell::Setup(Row<BattleFormationTableData> data, bool selected, bool owned)
{
    // Kept for the tap handlers and for the window, which reads the group to find the cell to
    // scroll to.
    FormationData = data;
    isOwned = owned;
    UITeamFormationDetailCell::Setup(*data);
    SetActive(selectedFrame, selected);
    SetTextKey(enhanceLabel, EnhanceKey(owned));
    // A formation that isn't owned can always be asked for. An owned one has the button only while
    // a next level exists: an evolutionCode of 0 marks the last level.
    SetActive(enhanceButton, !owned || data->evolutionCode != 0);
}

void UITeamFormationSelectCell::OnSelectedCell()
{
    // Tapping a formation that isn't owned does nothing, so it can't become the selected one.
    if (isOwned) SafeInvoke(OnSelected, FormationData->formationGroup);
}

void UITeamFormationSelectCell::OnUpgradeButton()
{
    // The upgrade window expects the code of the formation to get: the next level of an owned one,
    // or this very row if the player has none of its group.
    WindowManager::CreateAndOpen<&UITeamFormationUpgradeWindow::Setup>(
        isOwned ? FormationData->evolutionCode : FormationData->code, isOwned);
}

void UITeamFormationSelectWindow::OnAppear()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    // The editor announces the new battle power once the new list has updated its teams.
    Hear(BattleFormationModel::Get().OnGetFormationSucceeded, [] { BattleFormationModel::RequestInfo(); });
    // A new list can turn a learnable row into an owned one or raise its level, so all rows are
    // built again.
    Hear<&UITeamFormationSelectWindow::ShowRows>(BattleFormationModel::Get().OnUpdateBattleFormationList);
}

void UITeamFormationSelectWindow::OnDisappear()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    ChangeFormation = nullptr;
}

void UITeamFormationSelectWindow::Opened()
{
    FieldWindow::Opened();
    if (const auto& tutorials = TutorialManager::GetInstance())
        tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialMenuFormationSelect);
}

void UITeamFormationSelectWindow::Setup(std::uint32_t presentGroup, std::function<void(std::uint64_t)> changeFormation)
{
    // Must be set before ShowRows, which compares each row with it to place the frame.
    coordinatedFormationGroup = presentGroup;
    ChangeFormation = std::move(changeFormation);
    cellList.Clear();
    ShowRows();
    // Scrolling is done here and not in ShowRows, so that a tap or an update leaves the list where
    // the player has moved it.
    for (const auto& cell : cellList)
        if (cell->FormationData->formationGroup == presentGroup) BringIntoSight(cell->object);
}

void UITeamFormationSelectWindow::ShowRows()
{
    const BattleFormationModel& model = BattleFormationModel::Get();
    auto rows = LearnableFormations();
    // Learnable formations come first, followed by the owned ones.
    std::ranges::copy(model.OwnedFormations(), std::back_inserter(rows));
    cellList.Refill(grid, formationCellTemplate, rows, [&](UITeamFormationSelectCell& cell, const auto& row) {
        // The joined list no longer tells where a row came from, so ownership is looked up again
        // by group.
        const bool owned = bool(model.OwnedOfGroup(row->formationGroup));
        cell.Setup(row, owned && row->formationGroup == coordinatedFormationGroup, owned);
        // A tap only moves the selection. Drawing all rows again takes the frame off the cell that
        // had it before.
        cell.OnSelected = [this](std::uint32_t group) {
            coordinatedFormationGroup = group;
            ShowRows();
        };
    });
}

void UITeamFormationSelectWindow::OnDecideButton()
{
    // The code is looked up at this moment, so a level gained while the window was open is the one
    // handed over. If nothing of the group is owned, the window closes without a change.
    if (const auto selected = BattleFormationModel::Get().OwnedOfGroup(coordinatedFormationGroup))
        SafeInvoke(ChangeFormation, selected->code);
    Close();
}

void UITeamFormationUpgradeWindow::OnAppear()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    Hear<&UITeamFormationUpgradeWindow::ShowCost>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
}

void UITeamFormationUpgradeWindow::OnDisappear() { SoundManager::OneShotSE(Sound::SEID::WindowClose); }

void UITeamFormationUpgradeWindow::Setup(std::uint64_t code, bool owned)
{
    FormationData = Find(Master().BattleFormationTable, code);
    // With an unknown code FormationData stays empty, which ShowCost and OnDecideButton check
    // before they use it.
    if (!FormationData) {
        Log(LogKind::Warning, Format("there is no formation {0}", code));
        return Close();
    }
    detailCell->Setup(*FormationData);
    goldCost.Connect(goldLabel, enhanceLabel, EnhanceKey(owned));
    ShowCost();
}

bool UITeamFormationUpgradeWindow::ShowCostItem()
{
    const std::uint64_t code = FormationData->evolutionCostItem;
    const std::uint32_t held = ItemInventoryModel::Get().GetPossessionCount(code);
    // Having exactly the required number is enough: 5 of 5 passes, 4 of 5 doesn't.
    const bool isEnough = held >= FormationData->evolutionCostItemCount;
    const StackItem& item = OrEmpty(Find(Master().StackedItemTable, code));
    itemIcon->Show(item, {.isAcquirable = true});
    SetLabelText(nameLabel, std::string(item.name));
    SetLabelText(descriptionLabel, std::string(item.description));
    SetTextKey(requireLabel, "DIC_CMN_FRACTION_FORMAT2", held, FormationData->evolutionCostItemCount);
    UIUtility::SetLabelColor(requireLabel, isEnough ? enoughColor : lackColor);
    if (!badgeController) return isEnough;
    // The badge appears only while the item is short, and not for unique items.
    badgeController->SetVisible(!isEnough && !StackedItemTableHelper::IsUniqueItem(code));
    if (auto* badge = badgeController->Badge()) badge->SetType(UINotificationBadge::BadgeType::Special);
    return isEnough;
}

void UITeamFormationUpgradeWindow::ShowCost()
{
    // The inventory can change before Setup has found a row, or after it found none.
    if (!FormationData) return;
    const bool hasItems = ShowCostItem();
    CampaignModel& campaigns = CampaignModel::Get();
    const std::uint32_t group = FormationData->formationGroup;
    // Kept for the request, so that it names the campaign whose price the player was shown.
    campaignCode = OrEmpty(campaigns.GetNowData(CampaignType::Formation, group)).Code;
    campaignBand->ActivateAndSetUp(CampaignType::Formation, group);
    // The campaign's rate applies to the gold only; the number of items stays as in the table.
    goldCost.Show(
        campaigns.GetCapmaignRateAppliedValue(FormationData->evolutionCostGoldCount, CampaignType::Formation, group),
        hasItems);
    SetTextKey(resultLabel, goldCost.IsShort() ? "DIC_EQUIP_BOARD_RESULT_MSG_4" : "DIC_EQUIP_BOARD_RESULT_MSG_3");
    SetActive(resultLabel, !hasItems);
    // Only missing items disable the button. A lack of gold is dealt with on the tap, by
    // EnsureGold.
    UIUtility::EnableButton(enhanceButton, hasItems);
}

void UITeamFormationUpgradeWindow::OnDecideButton()
{
    // A second tap while the window closes would send the request again.
    if (isDuringCloseAnimation()) return;
    // The band may refuse the request and call back later to show the price again. The wrappers
    // keep that call from reaching a window that is gone or closed.
    if (!FormationData || campaignBand->RefusesRequest(WhileAlive(WhileOpen(), [this] { ShowCost(); }))) return;
    if (!goldCost.EnsureGold()) return;
    BattleFormationModel::RequestGetFormation(FormationData->code, campaignCode);
    Close();
}

} // namespace yondel
