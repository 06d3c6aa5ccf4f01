/*
 * Leads the player through using one consumable item: the item panel, a question or a choice that
 * depends on the effect type, the request, and the result. `SetItem` has to come before the window
 * is used, since nearly every step reads `item`. Only one of the two panels is visible at a time,
 * and both are hidden while another dialog or window has the turn. `isInUse` marks a use started
 * here, so that a result event shows its text once. Closing the result closes the whole window.
 */
#include "items/inventory_windows/details/ui_consumable_item_detail.h"

#include "characters/character_inventory_info.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/ui_character_list_window.h"
#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/boosts/stack_item_manager.h"
#include "items/filters/inventory_filter_model.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/change_monster_avatar_selecter.h"
#include "items/libraries/character_library_model.h"
#include "items/libraries/ui_character_library_window.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/character_table_helper.h"
#include "protocol/enums.h"
#include "resources/window_index.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_base.h"
#include "ui/window/window_manager.h"

#include "engine/field_types.h"
#include "engine/sound/hearing.h"

#include <algorithm>

namespace yondel {
namespace {

namespace effect = enum_stackeditem_effect_type;

bool HasTargetFor(const StackItem& item)
{
    // Character experience counts as usable without a look at the characters; beast experience
    // needs a monster, and the rest a character who can use this orb.
    if (item.effectType == effect::character_exp) return true;
    return std::ranges::any_of(ItemInventoryModel::Get().CharacterInventoryInfoDic(), [&](const auto& entry) {
        const CharacterInventoryInfo& character = *entry.second;
        return item.effectType == effect::beast_exp
                   ? character.IsMonster()
                   : CharacterOrbGroupTableHelper::CanUseOrb(item.id, character.Data());
    });
}

void Use(const StackItem& item) { ItemInventoryModel::SendUseOneStackItemRequest(item.id, 1, 0); }

bool IsManaRecoveryUsedUp()
{
    // Without an own player the limit counts as not reached, and the use goes on.
    return OwnPlayer() &&
           OwnPlayer()->YondelMana.Told().mana_recovery_count == GameSettingsHelper::ManaRecoveryCountLimit;
}

void ShowLevelUpOf(std::uint32_t serial, const Ref<WindowBase>& itemWindow)
{
    // Closing comes first, or the character window opened next would be closed too. The callback
    // may run later, so it captures the serial and a reference that is tested before use.
    WindowManager::CloseOpenWindows();
    WindowManager::ShowCharacterWindow([serial, itemWindow](WindowBase& window) {
        if (itemWindow) itemWindow->ClearAction();
        auto& characters = dynamic_cast<CharacterWindow&>(window);
        characters.ToggleToLevelUpTab(false);
        characters.ReSetActiveCharacter(serial);
    });
}

} // namespace

void UIConsumableItemUseResult::Show(const std::string& text)
{
    message->SetText(text);
    Open();
    SoundManager::OneShotSE(Sound::SEID::ItemDrop);
}

void UIConsumableItemUseResult::OnAppear() { HideWhileOpen({WindowIndex::Drama}); }

// The result is a child of the item window, which has nothing left to show once the result is
// gone.
void UIConsumableItemUseResult::Closed()
{
    FieldWindow::Closed();
    CloseWnd(object.Above<UIConsumableItemDetail>());
}

void UIConsumableItemDetail::OnAppear()
{
    const auto& items = StackItemManager::GetInstance();
    if (!items) return;
    Hear<&UIConsumableItemDetail::OnBoostItemEffectStart>(items->OnBoostItemEffectStart);
    Hear(items->OnUseQuestOrderItem, [this] {
        // The event also comes for other uses, so the type of the item shown here is checked
        // first.
        if (item->effectType == effect::quest_order) ShowResult(TextOf("DIC_MISSION_ORDER"));
    });
}

void UIConsumableItemDetail::SetItem(const Shared<StackItemInventoryInfo>& info)
{
    item = info->Data().Get();
    itemIcon->Show(*item);
    itemName->SetText(std::string(item->name));
    itemDescription->SetText(std::string(item->description));
    itemCount->SetText(std::to_string(info->Count));
    UIUtility::SetActive(durationTimeRoot, item->effectType == effect::boost);
    // Splits the parameter by 60: a value of 90 gives 1 and 30.
    SetTextKey(durationTime, "DIC_CMN_TIME_FORMAT", item->effectParam / 60, item->effectParam % 60);

    UIUtility::SetActive(useCountPicker, item->effectType == effect::lotterypack_ticket);
    // The picker stops at the smaller number: 30 owned with a limit of 10 allows 10. At 0 the yes
    // button is off, so an empty request can't be sent.
    const std::uint32_t most = std::min(info->Count, GameSettingsHelper::PresentLotteryPackOpenMaxCount.Value());
    useCountPicker->Setup({.most = most}, 1, [this] { yesButton->SetEnabled(useCountPicker->Count() != 0); });
}

void UIConsumableItemDetail::OpenWindow(const WindowBase& opener)
{
    Open();
    // Adds the opener's depth, so the panel lies above the window it was opened from.
    if (UIPanel* panel = uiPanel()) panel->SetDepth(DefaultPanalDepth() + opener.NowPanelDepth());
}

void UIConsumableItemDetail::Open()
{
    // Stops the wait left over from the last use; it could otherwise close the window that is
    // opening now.
    awaitingResult.Stop();
    isInUse = false;
    ShowOnly(dialog);
    UIUtility::SetActive(resultDialog, false);
    // The window may still be open, but hidden, from the last item: move it in front of the windows opened since.
    if (const Transform* parent = transform.Parent()) transform.SetIndex(parent->Count());
    WindowBase::Open();
}

void UIConsumableItemDetail::Close()
{
    // The result goes first, and its `Closed` then closes this window, so the lines below run on
    // that second pass.
    if (resultDialog->IsOpen()) return resultDialog->Close();
    // Listeners last for one opening and must be added again for the next.
    OnItemUse.Clear();
    WindowBase::Close();
}

// An empty reference hides both panels.
void UIConsumableItemDetail::ShowOnly(const Ref<SceneObject>& panel)
{
    UIUtility::SetActive(dialog, panel == dialog);
    UIUtility::SetActive(confirmationDialog, panel == confirmationDialog);
}

// For dialogs that return to the item panel. The guard keeps a late answer from touching a window
// that is gone or closed.
std::function<void()> UIConsumableItemDetail::BackToItem()
{
    return WhileAlive(WhileOpen(), [this] { ShowOnly(dialog); });
}

void UIConsumableItemDetail::OnClickOk()
{
    // Both panels go away first; each branch below has to show something, send the use or close
    // the window.
    ShowOnly({});
    switch (item->effectType) {
    case effect::lotterypack_ticket:
        return AskForLotteryPack();
    case effect::character_exp:
    case effect::beast_exp:
    case effect::special_exp:
        return ChooseCharacter();
    case effect::change_staff:
        return AskForChangeStaff();
    case effect::super_change_staff:
        return OnClickConfirmYes();
    default:
        return AskPlainly();
    }
}

void UIConsumableItemDetail::AskPlainly()
{
    // Without a manager or a boost for this item, the ordinary question is asked.
    const auto& items = StackItemManager::GetInstance();
    const auto boost = StackItemManager::GetBoostItem(item);
    const bool isActive = items && boost && items->IsBoostItemEffectActive(boost->boostType);
    SetTextKey(confirmationLabel, isActive ? "DIC_INVENTORY_BOOST_ITEM_USE_CONFIRM_MESSAGE_ALREADY__USED"
                                           : "DIC_INVENTORY_BOOST_ITEM_USE_CONFIRM_MESSAGE");
    // The confirmation panel is shared with lottery packs, so their check box has to be hidden
    // here.
    UIUtility::SetActive(lotteryPackCheckBox, false);
    ShowOnly(confirmationDialog);
}

void UIConsumableItemDetail::AskForLotteryPack()
{
    if (!Config::GetGameConfig().NeedDisplayConfirmDialogOnLotteryPackUse) return OnClickConfirmYes();
    SetTextKey(confirmationLabel, "DIC_INVENTORY_LOTTERY_PACK_USE_CONFIRM_MESSAGE",
        GameSettingsHelper::PresentLotteryPackStorageDays.Value());
    UIUtility::SetActive(lotteryPackCheckBox, true);
    // Starts unticked each time, so the question keeps coming until the player ticks the box here.
    lotteryPackCheckBox->SetValue(false, false);
    ShowOnly(confirmationDialog);
}

void UIConsumableItemDetail::OnSwitchCheckBoxForLotteryPackDialog()
{
    // Inverted: a ticked box means that the question is skipped from the next use on.
    Config::GetGameConfig().NeedDisplayConfirmDialogOnLotteryPackUse = !lotteryPackCheckBox->Value();
}

void UIConsumableItemDetail::AskForChangeStaff()
{
    // Asks only when a staff is already in effect.
    if (!OwnPlayer() || !OwnPlayer()->IsInUseChangeStaff()) return OnClickConfirmYes();
    Ask("DIC_INVENTORY_BOOST_ITEM_USE_CONFIRM_MESSAGE_ALREADY__USED",
        Answers{WhileAlive(WhileOpen(), [this] { OnClickConfirmYes(); }), BackToItem()});
}

void UIConsumableItemDetail::OnClickConfirmYes()
{
    ShowOnly({});
    switch (item->effectType) {
    case effect::mana_recovery:
        // Both panels are hidden by now, so the notice gets the way back to the item. Below the
        // limit the case goes on into the next one, which sends the use and closes.
        if (IsManaRecoveryUsedUp()) return Tell("DIC_RECOVERY_MANA_COUNT_LIMIT_USE_DIALOG", Reading{BackToItem()});
        [[fallthrough]];
    case effect::change_staff:
        Use(*item);
        return Close(); // there is no result to show
    case effect::lotterypack_ticket:
        StackItemManager::UseManyTicketsItem(item->id, useCountPicker->Count());
        return Close();
    case effect::super_change_staff:
        return ChooseMonsterAvatar();
    default:
        // Set before the request goes out, so that the result event finds it.
        isInUse = true;
        // Listeners take over the use completely: no request is sent here and no wait is started.
        if (!OnItemUse.Empty()) return OnItemUse();
        Use(*item);
        awaitingResult = StartRoutine(AwaitResult());
    }
}

/// After a refusal no result comes. Without closing, the invisible window would still catch the back key.
Routine UIConsumableItemDetail::AwaitResult()
{
    constexpr float longestDelay = 2; // seconds: the result may come after the answer
    // First waits for the answer, however long it takes, and only then starts the two seconds for
    // the result. If the result dialog opens in time, the window stays until the player closes it.
    co_await Until([] { return !CommunicationWaiting::IsWaiting(); });
    if (!co_await WaitAtMost(longestDelay, [this] { return resultDialog->IsOpen(); })) Close();
}

void UIConsumableItemDetail::ChooseCharacter()
{
    // The character list would be empty of choices, so the player is told and returned to the item
    // panel.
    if (!HasTargetFor(*item)) return Tell("DIC_INVENTORY_NO_TARGET_CHARACTER", Reading{BackToItem()});
    // The captures are copies, because the list may be created after this method has returned.
    // Leaving the list without a choice runs `back`.
    WindowManager::PerformedToCreateAndWindow<UICharacterListWindow>(
        [self = Ref<WindowBase>(this), orb = item, back = BackToItem()](auto& list) {
            list.SetupUseExpItem([self](const auto& character) { ShowLevelUpOf(character->Serial, self); }, *orb);
            list.SetWayBack(back);
            list.Open();
        });
}

void UIConsumableItemDetail::ChooseMonsterAvatar()
{
    // The item is captured by value, so the library doesn't depend on this window, which closes
    // right after.
    WindowManager::CreateAndOpen<UICharacterLibraryWindow>(
        [staff = item](UICharacterLibraryWindow& library) { ChangeMonsterAvatarSelecter::Setup(library, staff); });
    Close();
}

void UIConsumableItemDetail::OnBoostItemEffectStart(const Shared<BoostItemEffectState>& effect)
{
    // Boosts from field materials show no text here.
    if (item->materialCategory != static_cast<int>(InventoryFilterModel::eMaterialCategory::FieldMaterial))
        ShowResult(effect->Description());
}

// Shows at most one result per use, since the flag is cleared as it is read; a second event
// changes nothing.
void UIConsumableItemDetail::ShowResult(const std::string& text)
{
    // A boost that another window has started isn't shown here.
    if (std::exchange(isInUse, false)) resultDialog->Show(text);
}

} // namespace yondel
