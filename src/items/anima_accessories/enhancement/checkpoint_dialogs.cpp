/*
 * Lets the player confirm the opening of a board node, choose its effect, look at it and replace
 * it later. A CheckPointChoice is copied from window to window with the character, the node, the
 * current effect and the callback for the result; no window here sends a request itself. A chosen
 * code travels from a cell to the selection window, then to the window that opened it, and at last
 * through onChosen to the board. Setup has to store the choice first, because the refresh methods
 * read the character and prices from it.
 */
#include "items/anima_accessories/enhancement/checkpoint_dialogs.h"

#include "characters/character_inventory_info.h"
#include "items/anima_accessories/enhancement/anima_enhance_model.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Confirm = UIAnimaEnhanceSmallConfirmWindow;
using SelectWindow = UIAnimaEnhanceSelectSkillWindow;
using ChangeWindow = UIAnimaEnhanceChangeCheckPointWindow;
using Problem = AnimaEnhanceModel::OpenCheckPointError;
using UIUtility::SetActive;

List<AnimaEnhanceSkillGroupData> CheckPointChoice::Offered() const
{
    return AnimaEnhanceTableHelper::GetAnimaEnhanceSkillDataList(checkpoint.skillGroupId);
}

void UIAnimaEnhanceEffectView::Show(const CharacterInventoryInfo& character, Row<PassiveSkillData> effect)
{
    SetActive(skillIcon, bool(effect));
    if (!effect) return SetTextKey(skillNameLabel, "DIC_ANIMAENHANCE_CHANGE_SELECT_SKILL_BUTTON");
    skillIcon->Set(OrEmpty(effect->icon));
    skillNameLabel->SetText(AnimaEnhanceModel::GetAnimaEnhanceSkillName(character, *effect));
}

void Confirm::OnCreate() { goldCost.Connect(goldCostLabel, confirmButtonLabel, "DIC_ANIMAENHANCE_OPEN"); }
// What the player owns can change while the window is open, so the price and the button are worked
// out again on each inventory update.
void Confirm::OnAppear() { Hear<&Confirm::CheckCanBeOpened>(ItemInventoryModel::Get().OnInventoryUpdated); }

void Confirm::Setup(const CheckPointChoice& newChoice)
{
    choice = newChoice;
    uiItemDataIcon->Show(choice.character->AnimaCode());
    const auto first = First(choice.Offered());
    // A small node takes the first effect on offer, as only the large window has a handler for
    // choosing one. A large node starts without an effect, so canOpen stays false until the player
    // picks one. IsLarge() reads the stored choice, which is why that is assigned first.
    SetSelectedSkill(first && !IsLarge() ? std::optional(first->passiveSkillCode) : std::nullopt);
}

void Confirm::SetSelectedSkill(std::optional<std::uint32_t> code)
{
    SelectedSkillCode = code;
    selectedEffect->Show(*choice.character, PassiveSkillTableHelper::GetPassiveSkillData(code.value_or(0)));
    CheckCanBeOpened();
}

void Confirm::CheckCanBeOpened()
{
    // The character is empty before Setup and after OnDisappear, and an inventory update at such a
    // time must stop here.
    if (!choice.character) return;
    auto [error, message] = AnimaEnhanceModel::GetOpenCheckPointError(*choice.character, choice.checkpoint);
    // A broken rule comes before a missing effect: with both, the player reads the message of the
    // rule, and is asked to choose an effect only once nothing else is in the way.
    if (error == Problem::NoError && !SelectedSkillCode) message = TextOf("DIC_ANIMAENHANCE_ERROR_NOT_SELECT_SKILL");
    const bool canOpen = error == Problem::NoError && SelectedSkillCode;
    ShowOwnedCount(animaPossessionLabel, ItemInventoryModel::Get().GetAnimaCount(choice.character->AnimaCode()),
        choice.checkpoint.requireAnimaCost, animaCostLabel->Color());
    SetTextKey(animaCostLabel, "DIC_CMN_MAX_FORMAT", choice.checkpoint.requireAnimaCost);
    goldCost.Show(choice.checkpoint.requireGoldCost, error == Problem::NotEnoughGold);
    messageLabel->SetText(!canOpen ? message
                                   : TextOf(IsLarge() ? "DIC_ANIMAENHANCE_LARGE_CONFIRM_MESSEGE"
                                                      : "DIC_ANIMAENHANCE_SMALL_CONFIRM_MESSEGE"));
    messageLabel->SetColor(canOpen ? Color(canOpenColor) : lackColor);
    // Lack of gold leaves the button on, so that a click can reach EnsureGold() in OnClickConfirm.
    confirmButton->SetEnabled(canOpen || error == Problem::NotEnoughGold);
}

void Confirm::OnClickConfirm()
{
    if (!choice.character || !goldCost.EnsureGold() || !SelectedSkillCode) return;
    // The rules are asked again because an enabled button doesn't prove that the node can be
    // opened.
    if (AnimaEnhanceModel::GetOpenCheckPointError(*choice.character, choice.checkpoint).error != Problem::NoError)
        return;
    // The callback must run before the window closes, since OnDisappear empties choice and the
    // callback with it.
    SafeInvoke(choice.onChosen, *SelectedSkillCode);
    Close();
}

void UIAnimaEnhanceLargeConfirmWindow::OnClickSelectSkill()
{
    // The lambda holds a bare this, so the callback is tied to the time that this window is open.
    WindowManager::CreateAndOpen<&SelectWindow::Setup>(
        choice, WhileAlive(WhileOpen(), [this](std::uint32_t code) { SetSelectedSkill(code); }));
}

// The offered effect must have a row in the passive skill table, because the cell dereferences it
// here and in its other methods. SelectWindow::Setup drops offers without one.
void UIAnimaEnhanceSelectSkillCell::Setup(const Shared<CharacterInventoryInfo>& character,
    const AnimaEnhanceSkillGroupData& offer, std::function<void()> onSelected)
{
    const std::uint32_t most = offer.selectableMaxCount;
    // The counts are unsigned, so the subtraction is capped. With a limit of 3, two uses leave 1,
    // and four uses leave 0 instead of wrapping round to a huge number.
    const std::uint32_t left =
        most - std::min(most, AnimaEnhanceModel::SumSkillSelectedCount(offer.passiveSkillCode, *character));
    CharaInventoryInfo = character;
    AnimaEnhanceSkillData = PassiveSkillTableHelper::GetPassiveSkillData(offer.passiveSkillCode);
    SelectedCallBack = left != 0 ? std::move(onSelected) : nullptr;
    effect->Show(*character, AnimaEnhanceSkillData);
    SetTextKey(selectableCountLabel, "DIC_CMN_FRACTION_FORMAT2", left, most);
    SetActive(disableFilter, left == 0);
    SetActive(detailButtonObj, left != 0 && AnimaEnhanceModel::EvolvedPassiveSkill(*character, *AnimaEnhanceSkillData));
}

void UIAnimaEnhanceSelectSkillCell::MarkIfItShows(std::uint32_t code)
{
    SetActive(selectMark, AnimaEnhanceSkillData->code == code);
}

void UIAnimaEnhanceSelectSkillCell::OnClickDetail()
{
    AnimaEnhanceModel::OpenLookSkillUpgradeDiffWindow(*CharaInventoryInfo, *AnimaEnhanceSkillData);
}

void SelectWindow::Setup(const CheckPointChoice& choice, std::function<void(std::uint32_t)> onConfirm)
{
    OnConfirmCallBack = std::move(onConfirm);
    // Drops effects without a row, the one that the node already has, and those that would evolve
    // a skill the character lacks. For a closed node current is none, so the second test removes
    // nothing. Effects that are used up stay in the list, but their cells can't be selected.
    const auto offers = All(choice.Offered(), [&](const AnimaEnhanceSkillGroupData& offer) {
        const auto effect = PassiveSkillTableHelper::GetPassiveSkillData(offer.passiveSkillCode);
        return effect && effect != choice.current &&
               (effect->effectType != enum_effecttype::sp_passive_skill_levelup ||
                   AnimaEnhanceModel::EvolvedPassiveSkill(*choice.character, *effect));
    });
    cells.Fill(table, skillCellPrefab, offers,
        [&](UIAnimaEnhanceSelectSkillCell& cell, Row<AnimaEnhanceSkillGroupData> offer) {
            cell.Setup(choice.character, *offer, [this, code = offer->passiveSkillCode] { OnSkillSelected(code); });
        });
    // Has to follow the filling of the table, because it clears the mark on the cells that exist
    // by then.
    OnSkillSelected({});
}

void SelectWindow::OnSkillSelected(std::optional<std::uint32_t> code)
{
    selected = code;
    // Each cell compares itself with the code, so the mark of the former selection goes away in
    // the same pass. No selection is passed as 0.
    for (const auto& cell : cells) cell->MarkIfItShows(code.value_or(0));
}

void SelectWindow::OnClickConfirm()
{
    if (!selected) return Tell("DIC_ANIMAENHANCE_ERROR_NOT_SELECT_SKILL");
    SafeInvoke(OnConfirmCallBack, *selected);
    Close();
}

void UIAnimaEnhanceCheckPointInfoWindow::Setup(const CheckPointChoice& newChoice)
{
    choice = newChoice;
    // The choice must come with a current effect; the board opens this window only when it has
    // found one.
    const std::uint32_t code = choice.current->code;
    effect->Show(*choice.character, choice.current);
    openedLabel->SetText(std::to_string(AnimaEnhanceModel::SumSkillSelectedCount(code, *choice.character)));
    // If the current effect is no longer on offer, OrEmpty supplies an empty record to read the
    // limit from.
    limitLabel->SetText(Format("/ {0}",
        OrEmpty(First(choice.Offered(), Is(&AnimaEnhanceSkillGroupData::passiveSkillCode, code))).selectableMaxCount));
}

void UIAnimaEnhanceCheckPointInfoWindow::OnClickChange() { WindowManager::CreateAndOpen<&ChangeWindow::Setup>(choice); }

void ChangeWindow::OnAppear() { Hear<&This::UpdateCanChangeState>(ItemInventoryModel::Get().OnInventoryUpdated); }

void ChangeWindow::Setup(const CheckPointChoice& newChoice)
{
    choice = newChoice;
    currentEffect->Show(*choice.character, choice.current);
    // Code 0 stands for no new effect yet.
    SetChangeSkill(0);
}

void ChangeWindow::SetChangeSkill(std::uint32_t code)
{
    ChangeSkillData = PassiveSkillTableHelper::GetPassiveSkillData(code);
    changeEffect->Show(*choice.character, ChangeSkillData);
    UpdateCanChangeState();
}

void ChangeWindow::UpdateCanChangeState()
{
    const IYondelItemData item = StackedItemTableHelper::GetStackItem(AnimaEnhanceModel::changeItemCode, true);
    const std::uint32_t owned = ItemInventoryModel::Get().GetPossessionCount(item.Code);
    costItemIcon->Show(item, {.possessionCount = owned});
    SetTextKey(costItemLabel, "DIC_ANIMAENHANCE_CHANGE_COST_DESCRIPTION", item.Name);
    // The text is picked even when it won't be seen. With a new effect and 2 items the button is
    // on and the label hidden; with 0 items the label names the lack, and without a new effect it
    // asks for one.
    SetTextKey(warningLabel, ChangeSkillData ? "DIC_ANIMAENHANCE_CHANGE_LACK_COST_LABEL"
                                             : "DIC_ANIMAENHANCE_CHANGE_ERROR_SKILL_NOT_SELECTED");
    changeButton->SetEnabled(ChangeSkillData && owned != 0);
    SetActive(warningLabel, !changeButton->Enabled());
}

void ChangeWindow::OnClickSelect()
{
    WindowManager::CreateAndOpen<&SelectWindow::Setup>(
        choice, WhileAlive(WhileOpen(), [this](std::uint32_t code) { SetChangeSkill(code); }));
}

void ChangeWindow::OnClickChange()
{
    // A refused request leaves this window open with its selection, so the player can try again or
    // pick another effect.
    if (ChangeSkillData) SafeInvoke(choice.onChosen, ChangeSkillData->code);
}

} // namespace yondel
