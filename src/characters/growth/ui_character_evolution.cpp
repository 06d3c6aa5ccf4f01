/*
 * Fills the evolution panel from a hero's master data and carries a confirmed evolution from
 * request to presentation. SetUp finds the next form, ShowNextForm previews it and ShowCost works
 * out what is still lacking. SendEvolve keeps a copy of the old hero, sends the request and waits
 * behind a loading screen until the inventory or the server's answer settles the outcome.
 * ShowResult then hands both heroes to the presentation; for a mutation the new one is missing,
 * since the player has yet to decide.
 */
#include "characters/growth/ui_character_evolution.h"

#include "battle/formations/battle_power_notification_model.h"
#include "boot/yondel_scene_manager.h"
#include "characters/character_display.h"
#include "characters/growth/ui_character_evolution_result.h"
#include "characters/menu/character_window.h"
#include "core/object_helpers.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/skills/ui_skill_detail_window.h"
#include "items/spending/requirement_cells.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "ui/dialog/fade.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {
namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

/// Shows the loading screen during its lifetime, and receives the server's answer.
class EvolutionWait : public Tracked {
public:
    EvolutionWait()
    {
        Receiver().On<A2C_response_evolution>(*this, [this](const A2C_response_evolution& answer) { reply = answer; });
        if (scenes)
            loading = scenes->StartRoutine(scenes->FadeAndPlayLoading(YondelSceneManager::GameSceneType::Field));
    }
    ~EvolutionWait()
    {
        loading.Stop();
        // Fades the loading screen away when the owner leaves early. After EndInDarkness `scenes`
        // is empty, so nothing is faded a second time.
        if (scenes && scenes->object.Active()) scenes->StartRoutine(scenes->FadeAndStopLoading());
    }
    /// Leaves the screen black, for a presentation that fades in.
    Routine EndInDarkness()
    {
        loading.Stop();
        co_await FadeManager::FadeOutAndWait();
        if (scenes) std::exchange(scenes, nullptr)->StopLoading();
    }
    // Without an answer both this and IsMutation are false, so a missing reply counts neither as a
    // refusal nor as a mutation.
    bool IsRefused() const { return reply && reply->result != enum_result_state::success; }
    bool IsMutation() const { return reply && !IsRefused() && reply->type == enum_evolution_type::mutation; }

private:
    std::optional<A2C_response_evolution> reply;
    Ref<YondelSceneManager> scenes = YondelSceneManager::GetInstance();
    Running loading;
};

/// Replaces a worn costume by the new form's look, and updates the servant and the yondel's NPCs.
void OnEvolved(const CharacterInventoryInfo& after)
{
    if (after.CostumeCode() != 0) {
        Sender().Send(C2A_request_costume_equip{after.Serial, after.ItemCode});
        if (after.IsSelectedFieldServant()) UserInfoModel::Get().SendReuqestChangeFieldServant(after.Serial);
    }
    auto* facilities = WindowManager::GetWindow<UIYondelFacilityEdit>(WindowIndex::YondelFacilityEdit);
    if (facilities && !after.IsMonster()) facilities->IsRemakeNpcNextTime = true;
}

} // namespace

// Tells three cases apart: no next form, a next form whose level is not reached yet, and one
// within reach. With a release level of 40, a hero at level 39 sees the next form and its cost
// along with unevolableLabel, and at 40 the level labels instead. Without a next form the level
// counts as not reached, so isEvoluable is false.
void UICharacterEvolution::SetUp(const Character& character)
{
    characterInfo = character;
    const CharacterData& data = OrEmpty(character->Data());
    const CharacterData::Evolution& evolution = OrEmpty(data.evolution);
    const auto next = NextFormOf(data, static_cast<std::uint32_t>(character->Avatar(enum_avatar_index::gender)));
    const bool hasLevel = std::cmp_greater_equal(character->Level, evolution.releaseLevel);
    if (currentIcon) currentIcon->Setup(data);
    SetActive(nextIconArea, bool(next));
    SetActive(materialsArea, bool(next));
    SetActive(noNextFormLabel, !next);
    SetTextKey(noNextFormLabel, "DIC_EVOLUTION_ERROR_ALREADY_FIN", data.rarity);
    UIUtility::SetActiveObjects(levelLabels, next && hasLevel);
    SetActive(unevolableLabel, next && !hasLevel);
    SetTextKey(unevolableLabel, "DIC_EVOLUTION_COST_NOT_ENOUGH_LV");
    // Cleared first because ShowNextForm sets it only if the next form has a passive skill;
    // otherwise the skill of the character shown before would remain.
    passiveSkillData = nullptr;
    if (next) ShowNextForm(*next);
    SetActive(newSkillArea, bool(passiveSkillData));
    ShowCost(next ? evolution.evolutionCostCode : 0, next && hasLevel);
}

void UICharacterEvolution::ShowNextForm(const CharacterData& next)
{
    // The total experience is kept and read against the next form's own table, so the level can
    // differ from the present one. Without a matching row the present level is shown.
    const auto level =
        CharacterExpTableHelper::GetCharacterLevelParamByNowTotalExp(next.expCode, characterInfo->Expericence);
    SetLabelText(currentLevelLabel, std::to_string(characterInfo->Level));
    SetLabelText(nextLevelLabel, std::to_string(level ? level->level : characterInfo->Level));
    SetTextKey(currentMaxLevelLabel, "DIC_CMN_MAX_FORMAT", characterInfo->MaxLevel());
    SetTextKey(nextMaxLevelLabel, "DIC_CMN_MAX_FORMAT", characterInfo->MaxLevel());
    if (nextIcon) nextIcon->Setup(next);
    const auto skills = OrEmpty(next.skill).passiveSkillCodeList;
    // The last entry counts as the new skill: of three codes, the one at index 2. The check for an
    // empty list keeps size() - 1 from wrapping round.
    if (!skills.empty()) passiveSkillData = PassiveSkillTableHelper::GetPassiveSkillData(skills[skills.size() - 1]);
    if (!passiveSkillData) return;
    SetLabelText(newSkillNameLabel, std::string(passiveSkillData->name));
    if (newSkillIcon) newSkillIcon->Set(OrEmpty(passiveSkillData->icon));
}

void UICharacterEvolution::ShowCost(std::uint32_t costCode, bool hasLevel)
{
    const auto& inventory = ItemInventoryModel::Get();
    std::vector<EvolutionCostData> materials;
    std::uint32_t gold = 0;
    // Starting from hasLevel means that materials can only turn the flag off. Needing 10 and
    // owning 9 of one item makes it false, and later items can't make it true again.
    hasAllButGold = hasLevel;
    for (const EvolutionCostData& cost : EvolutionCostTableHelper::GetEvolutionCostItems(costCode)) {
        if (DataUtility::ToCodeToken(cost.itemCode) == enum_item_code_token::gold) {
            // Gold goes to ShowPrice instead of a cell and stays out of hasAllButGold; isEvoluable
            // checks it separately.
            gold = cost.count;
            continue;
        }
        hasAllButGold = hasAllButGold && inventory.GetPossessionCount(cost.itemCode) >= cost.count;
        // An item without master data gets no cell, but its count has already been checked and can
        // still block the evolution.
        if (ItemTableHelper::ExistItemData(cost.itemCode)) materials.push_back(cost);
    }
    materialCells.Fill(
        materialTable, materialCell, materials, [&](UIMaterialCell& cell, const EvolutionCostData& cost) {
            cell.SetUpEvolutionCostCell(ItemTableHelper::GetItemData(cost.itemCode), cost.count,
                inventory.GetPossessionCount(cost.itemCode), true);
        });
    ShowPrice(gold, CampaignType::CharacterEvolution, &GuildPrivilegeData::evolution, hasAllButGold);
}

void UICharacterEvolution::OnClickPassiveSkillDetailButton()
{
    SoundManager::OneShotSE(Sound::SEID::Decided);
    UISkillDetailWindow::Show(passiveSkillData, characterInfo);
}

void UICharacterEvolution::OnClickEvolve()
{
    Confirm("DIC_EVOLUTION_DIALOG_ASK", [this](const Offer& offer) {
        StartRoutine(SendEvolve(characterInfo, offer));
        OnClickOk();
    });
}

// An update of the inventory tells that the evolution has succeeded; the server's answer tells of a mutation.
// ItemInventoryModel reports rejections to the player.
Routine UICharacterEvolution::SendEvolve(Character hero, Offer offer)
{
    // The inventory update changes `hero` itself, so the old form has to be copied before the
    // request for the presentation to show it.
    const Character before = hero->Clone();
    ItemInventoryModel::SendCharacterEvolutionRequest(offer.itemCode, offer.serial, offer.campaignCode);
    if (!CommunicationWaiting::IsWaiting()) co_return; // the request could not be sent
    EvolutionWait wait;
    const auto hasEvolved = [&] { return hero->ItemCode != offer.itemCode; };
    // ItemInventoryModel also reports a timeout to the player.
    co_await WaitAtMost(answerTimeLimit,
        [&] { return hasEvolved() || wait.IsMutation() || wait.IsRefused() || !NetworkManager::ExistSender(); });
    // Covers a refusal, a timeout and a lost connection; leaving here destroys `wait`, which fades
    // the loading screen away.
    if (!hasEvolved() && !wait.IsMutation()) co_return;
    // A mutation isn't settled until the player has answered, so no new hero is passed on, and
    // OnEvolved runs later through OnMutated instead of here.
    const Character after = wait.IsMutation() ? nullptr : hero;
    if (after) OnEvolved(*after);
    co_await wait.EndInDarkness();
    if (const auto result =
            co_await GrowthPresentation::Make<UICharacterEvolutionResult>(ResourceID::EvolutionResultRoot)) {
        ShowResult(*result, before, after);
        co_return;
    }
    // EndInDarkness has left the screen black, and no presentation is there to fade it in.
    FadeManager::FadeIn();
    if (auto* window = CharacterWindow::Active()) window->SetupCharacterLists(true);
}

void UICharacterEvolution::ShowResult(
    UICharacterEvolutionResult& result, const Character& before, const Character& after)
{
    evolutionResult = &result;
    isMutationEvolve = !after;
    result.OnMutated.Add(result, &OnEvolved);
    // `view` is empty if the panel is gone by the time the presentation finishes. Clearing
    // evolutionResult makes IsEvolving false again; the battle power notice needs only the serial,
    // not the panel.
    result.Setup(before, after, [view = Ref(this), serial = before->Serial] {
        if (view) view->evolutionResult = nullptr;
        BattlePowerNotificationModel::Instance().NotifyCharacter(serial);
    });
}

void UICharacterEvolution::OnDestroy()
{
    if (evolutionResult) evolutionResult->DeleteThisObject();
}

} // namespace yondel
