/*
 * Shows what the next level of a skill changes and costs, then has the server raise it. Refresh
 * redraws everything from the skill, the serial and the number of enhancements, so SetUpSkill
 * stores these first; updates of the inventory call it again. ShowCosts stores the possible
 * prices, and the page selected in the pager decides which of them counts. A tap copies skill and
 * price into an Order, and once the player agrees, DoUpgrade checks that copy against the present
 * inventory before Upgrade sends it and waits for the raised skill.
 */
#include "items/skills/upgrade/ui_skill_upgrade_window.h"

#include "battle/formations/battle_power_notification_model.h"
#include "core/object_helpers.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "items/skills/character_skills.h"
#include "items/skills/skill_parameter_list.h"
#include "items/skills/summons/ui_skill_summons_detail_window.h"
#include "items/skills/upgrade/skill_upgrade_cells.h"
#include "items/spending/awaited_change.h"
#include "items/spending/ui_sell_gold_item_window.h"
#include "menus/campaigns/campaign_model.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/widget/grey_button.h"
#include "ui/widget/paged_view.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

// DoUpgrade asks this about the skill that is to be raised, Upgrade about the raised one, to learn
// whether the change has reached the inventory.
bool Has(const CharacterInventoryInfo& character, const AnySkill& skill)
{
    return std::ranges::any_of(CharacterSkills::GetSkillContainerList(character, character.Skill),
        [&](const SkillContainer& own) { return AnySkill::Of(own.code, own.activeSkill) == skill; });
}

// An active skill finds its next level by number, a passive one through its evolved record.
AnySkill OneLevelUp(const AnySkill& skill) { return skill.active ? skill.AtLevel(skill.Level() + 1) : skill.Evolved(); }

} // namespace

UISkillUpgradeWindow::UISkillUpgradeWindow() = default;

void UISkillUpgradeWindow::OnCreate()
{
    goldCost.Connect(requiredGoldLabel, upgradeConfirmButtonLabel, "DIC_SKILL_BUTTON_SKILL_UPGRADE");
    // Turning a page only changes which cost is chosen, so the price is redrawn and the pages stay
    // as they are.
    pager->OnUpdateSelectEffect.Add<&UISkillUpgradeWindow::ShowPrice>(*this);
}

void UISkillUpgradeWindow::OnAppear()
{
    SetActive(screenFilter, false);
    Hear<&UISkillUpgradeWindow::Refresh>(ItemInventoryModel::Get().OnInventoryUpdated);
}

Shared<CharacterInventoryInfo> UISkillUpgradeWindow::Character() const
{
    return ItemInventoryModel::Get().GetCharacterFromSerial(characterSerial);
}

void UISkillUpgradeWindow::SetUpSkill(
    const AnySkill& selectedSkill, std::uint32_t serial, std::int32_t animaEnhancedTimes)
{
    skill = selectedSkill;
    characterSerial = serial;
    enhancedTimes = animaEnhancedTimes;
    // With no pages left, ShowCosts sees a different number and starts the pager anew, instead of
    // keeping the page that was selected for the previous skill.
    costPages.Clear();
    Refresh();
}

void UISkillUpgradeWindow::Refresh()
{
    const auto character = Character();
    const AnySkill enhanced = skill.Enhanced(enhancedTimes);
    // An update of the inventory can take the character away while the window is open; the lines
    // below dereference it.
    if (!character || !enhanced) return Close();
    UpdateSkillInfoDisplay(enhanced,
        skill.active ? CharacterSkills::CategoryOf(skill.Code(), character->Skill, character.get()) : Category::Passive,
        enhancedTimes);
    ShowLevels();
    ShowChanges(enhanced);
    ShowCosts(character->BaseCharacterCode());
}

// The levels leave out anima, which gets labels of its own: level 3 with 2 enhancements shows 3
// and 4, both with an addition of 2.
void UISkillUpgradeWindow::ShowLevels()
{
    const std::string addition =
        enhancedTimes > 0 ? TextOf("DIC_CMN_FORMAT_ADDITION", std::to_string(enhancedTimes)) : "";
    nowLevelValue->SetText(std::to_string(skill.Level()));
    nextLevelValue->SetText(std::to_string(skill.Level() + 1));
    nowLevelPlusLabel->SetText(addition);
    nextLevelPlusLabel->SetText(addition);
}

// An active skill, or the counter skill of a passive one, has parameters that are compared line by
// line. Any other passive skill shows the description of its evolved form instead.
void UISkillUpgradeWindow::ShowChanges(const AnySkill& enhanced)
{
    constexpr std::uint32_t lastPaidLevel = 5;
    const Row<SkillData> acting = skill.active ? skill.active : enhanced.CounterSkill();
    // The limit is compared with the level without anima, while the text comes from the enhanced
    // skill, so that it continues what the window describes as the present state.
    const bool showsText = !acting && enhanced.Evolved() && skill.Level() < skill.UpgradeLimit();
    SetActive(nextSkillDetailInfo, showsText);
    nextSkillDescriptionLabel->SetText(enhanced.Evolved().Description());
    // Cleared here because ShowChangedParameters isn't called in every case, and the lines of the
    // former state would remain.
    changedCells.Clear();
    CellList<UISkillChangedParameterCell>::ShowFromStart(*skillParameterGrid);
    // The next level has the following code. The flag is true even for a passive skill, since its
    // counter skill is a record of an active one. If next has level 6, an active skill shows no
    // changes, but a passive one whose enhanced level is 5 still does.
    const AnySkill next = acting ? AnySkill::Of(acting->code + 1, true) : AnySkill();
    // Only anima can raise a counter skill beyond the last level that can be bought.
    if (next && (next.Level() <= lastPaidLevel || (skill.passive && enhanced.Level() <= lastPaidLevel)))
        ShowChangedParameters(*acting, next.active);
}

// Pairs each line of the present level with its counterpart and lists the pairs that differ.
// `next` must not be null; ShowChanges checks that.
void UISkillUpgradeWindow::ShowChangedParameters(const SkillData& now, Row<SkillData> next)
{
    const auto character = Character();
    const SkillParameters before = CreateSkillParameterList(now, character.get()),
                          after = CreateSkillParameterList(*next, character.get());
    std::vector<std::pair<SkillParameterBase, SkillParameterBase>> changes;
    for (std::size_t place = 0; place < before.size(); ++place) {
        // The next level may have an additional line about summons, which moves the lines after it.
        const bool isInPlace = before.size() == after.size();
        // Lists of equal length are paired by position, others by title. With 3 lines before and 4
        // after, the line at place 2 may be found at place 3. A line without a counterpart is
        // skipped, and one that only the next level has isn't listed.
        const auto changed = isInPlace ? after.begin() + static_cast<std::ptrdiff_t>(place)
                                       : std::ranges::find(after, before[place].Title, &SkillParameterBase::Title);
        if (changed != after.end() && UISkillChangedParameterCell::IsChanged(before[place], *changed))
            changes.emplace_back(before[place], *changed);
    }
    // Stable, so that lines with the same ChangedOrder stay in the order of the skill's own list.
    std::ranges::stable_sort(changes, {}, [](const auto& change) { return change.first.ChangedOrder; });
    changedCells.Fill(
        skillParameterGrid, skillParameterCell, changes, [&](UISkillChangedParameterCell& cell, const auto& change) {
            const SkillSummons &summons = change.first.Summons, &nextSummons = change.second.Summons;
            std::function<void()> compare;
            // A comparison needs details on both sides; otherwise the callback stays empty. The
            // lambda copies both summons, because `changes` ends with this method and the cell may
            // be tapped later.
            if (summons.DetailCode != 0 && nextSummons.DetailCode != 0)
                compare = [=] { UISkillSummonsDetailWindow::Show(summons, character, nextSummons); };
            cell.SetUp(change.first, change.second, std::move(compare));
        });
}

void UISkillUpgradeWindow::ShowCosts(std::uint64_t baseCharacterCode)
{
    // Has to be read before Refill changes the number.
    const std::size_t pagesBefore = costPages.size();
    campaignBand->ActivateAndSetUp(CampaignType::Skill, baseCharacterCode);
    costs = SkillCost::Of(skill, baseCharacterCode);
    std::vector<Ref<SceneObject>> pages;
    costPages.Refill(skillRequirementGrid, costPage, costs, [&](UISkillCostPage& page, const SkillCost& cost) {
        page.SetUp(cost);
        pages.emplace_back(&page.object);
    });
    // While the number of pages stays the same, the player's selection survives a refresh, for
    // instance when only the amount of owned materials has changed.
    if (pages.empty() || pages.size() != pagesBefore)
        pager->Initialize(pages);
    else
        pager->ScrollToIndex(pager->SelectedIndex()); // the player pays the price of this page, so it must be in view
    ShowPrice();
}

// The result points into `costs` and is valid only until ShowCosts replaces that list. It is null
// if there are no costs or the index lies outside them.
const SkillCost* UISkillUpgradeWindow::ChosenCost() const
{
    const auto page = static_cast<std::size_t>(pager->SelectedIndex());
    return page < costs.size() ? &costs[page] : nullptr;
}

void UISkillUpgradeWindow::ShowPrice()
{
    const SkillCost* cost = ChosenCost();
    const UpgradeObstacle obstacle = ObstacleToUpgrade(skill, cost);
    // Missing gold alone doesn't grey the button, because a tap then opens the window for selling
    // gold items.
    const bool hasAllButGold = obstacle == UpgradeObstacle::None || obstacle == UpgradeObstacle::Gold;
    UIUtility::SetActiveObjects({nextLevelRoot, goldDisplay}, obstacle != UpgradeObstacle::MaxLevel);
    goldCost.Show(cost ? cost->gold : 0, hasAllButGold);
    GreyButton(upgradeConfirmButton, !hasAllButGold);
}

bool UISkillUpgradeWindow::MayUpgrade(const AnySkill& wanted, const SkillCost* cost)
{
    switch (ObstacleToUpgrade(wanted, cost)) {
    case UpgradeObstacle::None:
        return true;
    case UpgradeObstacle::Facility:
        Tell("DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_0");
        break;
    case UpgradeObstacle::MaxLevel:
        Tell("DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_1");
        break;
    case UpgradeObstacle::Materials:
        Tell("DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_2");
        break;
    case UpgradeObstacle::Gold:
        // Asks only for the difference: a price of 5000 with 3200 owned gives 1800.
        UISellGoldItemWindow::OpenSellGoldItemWindow(cost->gold - ItemInventoryModel::Get().GetGoldAmount());
        break;
    }
    return false;
}

void UISkillUpgradeWindow::TapUpgradeButton()
{
    if (!MayUpgrade(skill, ChosenCost())) return;
    SoundManager::OneShotSE(Sound::SEID::Decided);
    // A copy, since a refresh can replace `costs` while the question is open, and the player
    // agrees to the price shown at the tap.
    const Order order{characterSerial, skill, *ChosenCost()};
    // Declining closes the whole window, not just the question.
    AskYesNo("DIC_SKILL_UPGRADE_DIALOG_CONFIRM", {.yes = WhileAlive(WhileOpen(), [this, order] { DoUpgrade(order); }),
                                                     .no = WhileAlive(WhileOpen(), [this] { Close(); })});
}

void UISkillUpgradeWindow::DoUpgrade(const Order& order)
{
    const auto character = ItemInventoryModel::Get().GetCharacterFromSerial(order.serial);
    // The inventory may have changed since the tap. If the skill has been raised in the meantime,
    // its old level is no longer found and nothing is sent.
    if (!character || !Has(*character, order.skill)) return Tell("DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_3");
    const SkillCost& cost = order.cost;
    const auto campaign = CampaignModel::Get().GetNowData(CampaignType::Skill, character->BaseCharacterCode());
    // Code 0 marks a price without a campaign. Any other price holds only while that same campaign
    // is running for this character.
    if (cost.campaignCode != 0 && cost.campaignCode != OrEmpty(campaign).Code) {
        Tell("DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER");
        return Close();
    }
    // Checked a second time with the order's own skill and cost, as gold or materials may have
    // been spent since the question appeared.
    if (!MayUpgrade(order.skill, &cost)) return;
    if (order.skill.active) {
        const std::uint64_t code = CharacterSkills::ConvertEquipSkillToRealSkill(*character, order.skill.Code());
        StartRoutine(Upgrade<A2C_response_character_skilllevel_up>(
            C2A_request_character_skilllevel_up{order.serial, code, cost.code, cost.campaignCode},
            OneLevelUp(order.skill)));
    } else {
        StartRoutine(Upgrade<A2C_response_character_passiveskilllevel_up>(
            C2A_request_character_passiveskilllevel_up{
                order.serial, order.skill.passive->code, cost.code, cost.campaignCode},
            OneLevelUp(order.skill)));
    }
}

// Both parameters are taken by value, because the coroutine goes on after DoUpgrade has returned.
template <class Reply, class Request> Routine UISkillUpgradeWindow::Upgrade(Request request, AnySkill raised)
{
    const std::function<bool()> hasRisen = [serial = request.characterserial, raised] {
        const auto character = ItemInventoryModel::Get().GetCharacterFromSerial(serial);
        return character && Has(*character, raised);
    };
    const auto change = co_await AwaitedChange::Send<Reply>(request, hasRisen);
    // Without a reply no refusal is known, so no error is told here; Succeeded decides below
    // whether the upgrade took place.
    if (const std::uint32_t result = change.reply ? change.reply->result : enum_result_state::success;
        result != enum_result_state::success) {
        const bool isShort =
            result == enum_result_state::error_less_item || result == enum_result_state::error_less_cost;
        Tell(isShort ? "DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_2" : "DIC_SKILL_UPGRADE_CANT_CONFIRM_MSG_3");
        co_return;
    }
    if (!change.Succeeded()) co_return;
    // Must come before Refresh, which would otherwise draw the former level and its costs again.
    skill = raised;
    Refresh();
    // Determined before the wait, so that the effect and the closing follow the same answer. With
    // a limit of 5, going from 4 to 5 closes the window afterwards, going from 3 to 4 leaves it
    // open.
    const bool isLevelMax = skill.Level() >= skill.UpgradeLimit();
    co_await StartResultEffect(isLevelMax);
    BattlePowerNotificationModel::Instance().NotifyCharacter(request.characterserial);
    if (isLevelMax) Close();
}

Routine UISkillUpgradeWindow::StartResultEffect(bool isLevelMax)
{
    constexpr float longestEffect = 5;
    SetActive(screenFilter, true);
    EffectRootController::CreateOneShotUIEffect(
        {.id = isLevelMax ? EffectID::LevelMaxSkillEffect : EffectID::LevelUpSkillEffect}, effect.Expect());
    // Without the test for loading, an effect that hasn't arrived yet would count as finished. The
    // time limit makes sure that the filter goes away again.
    co_await WaitAtMost(longestEffect, [this] { return !effect.IsLoading() && !(effect && effect->IsPlay()); });
    SetActive(screenFilter, false);
}

} // namespace yondel
