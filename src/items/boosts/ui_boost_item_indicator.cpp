/*
 * Shows one active boost at a time with its name, remaining time and bar, and passes to the next
 * through a fade. Two routines share boostItemEffects and currentIndex: UpdateProgress renews the
 * time and starts or stops SwitchBoostItem, which moves the index on and begins a fade-out. When
 * that fade ends, OnSwitchAnimationFinished writes the new boost and fades in, so the text changes
 * while the panel is faded out. An empty list brings up the end label instead, and the shortcut
 * button leads to the boost items or the mana window.
 */
#include "items/boosts/ui_boost_item_indicator.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/objects/field_manager.h"
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/game_menu/ui_game_menu.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/ui_join_elite_dungeon_window.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

#include "engine/text.h"

namespace yondel {

void UIBoostItemIndicator::OnCreate()
{
    if (const auto& field = FieldManager::GetInstance()) {
        field->NotifyUpdateSelfYondel.Add<&UIBoostItemIndicator::OnUpdateSelfYondel>(*this);
        // The menu is created before the player's data arrive, so the indicator is updated again afterwards.
        field->OnFinishInAreaChange.Add<&UIBoostItemIndicator::UpdateManaEffectEndIndicator>(*this);
    }
    // SwitchBoostItem and RemoveBoostItemEffect only start a fade-out; the next text, or hiding
    // the panel, waits for this event.
    tweenAlpha->onFinished.Add<&UIBoostItemIndicator::OnSwitchAnimationFinished>(*this);
}

void UIBoostItemIndicator::OnEnable()
{
    // Boosts may have run out while the object was disabled. Erasing them can leave currentIndex
    // past the end, hence the reset before ShowBoosts reads the list.
    std::erase_if(boostItemEffects, [](const EffectState& state) { return !state->IsActive(); });
    currentIndex = 0;
    UpdateManaEffectEndIndicator();
    ShowBoosts();
}

// Needs currentIndex to be within the list unless the list is empty. The check of progress keeps a
// single UpdateProgress running, however often boosts are added.
void UIBoostItemIndicator::ShowBoosts()
{
    tweenAlpha->object.SetActive(!boostItemEffects.empty());
    if (boostItemEffects.empty()) return;
    Refresh(boostItemEffects[currentIndex]); // the boost that was shown may have just ended
    if (progress.Done()) progress = StartRoutine(UpdateProgress());
}

void UIBoostItemIndicator::AddBoostItemEffect(const EffectState& state)
{
    if (!StackItemManager::IsShowEffect(state->BoostType)) return;
    // After a change of area the same boost has a new state object.
    const auto same =
        std::ranges::find(boostItemEffects, state->BoostType, [](const auto& each) { return each->BoostType; });
    // Replacing in place keeps the boost's turn in the rotation and the list free of two boosts of
    // one type. The replaced one may be the one on display, so the current entry is written again.
    if (same != boostItemEffects.end()) {
        *same = state;
        return Refresh(boostItemEffects[currentIndex]);
    }
    boostItemEffects.push_back(state);
    // While the object is disabled the boost is only listed; OnEnable shows it later.
    if (ActiveAndEnabled()) ShowBoosts();
    // Turns round a fade-out that a removal has just begun. The tween then ends forward, and
    // OnSwitchAnimationFinished leaves the panel visible.
    tweenAlpha->PlayForward();
    UpdateManaEffectEndIndicator();
}

void UIBoostItemIndicator::RemoveBoostItemEffect(const EffectState& state)
{
    std::erase(boostItemEffects, state);
    // With three boosts and index 2, removing one leaves two, so the index returns to 0. The
    // running routines rely on this when they wake and read the current entry.
    if (currentIndex >= boostItemEffects.size()) currentIndex = 0;
    // The removed boost stays readable during the fade-out; its end brings the next boost or hides
    // the panel.
    if (object.Active()) tweenAlpha->PlayReverse();
    UpdateManaEffectEndIndicator();
}

Routine UIBoostItemIndicator::UpdateProgress()
{
    while (!boostItemEffects.empty()) {
        SetRemainingTime(boostItemEffects[currentIndex]);
        // A single boost needs no switching, and a fade from it to itself would only flicker. Once
        // a second one is listed, the next pass starts the routine again.
        if (boostItemEffects.size() == 1)
            switching.Stop();
        else if (switching.Done())
            switching = StartRoutine(SwitchBoostItem());
        co_await Seconds(interval);
    }
    tweenAlpha->object.SetActive(false);
}

// Moves the index before the first wait, so with two boosts a start at index 0 leads to 1 at once,
// then back to 0 after switchInterval. The list is checked again after each wait, which keeps the
// modulo from dividing by zero.
Routine UIBoostItemIndicator::SwitchBoostItem()
{
    while (!boostItemEffects.empty()) {
        currentIndex = (currentIndex + 1) % boostItemEffects.size();
        tweenAlpha->PlayReverse();
        co_await Seconds(switchInterval);
    }
}

void UIBoostItemIndicator::OnSwitchAnimationFinished()
{
    // The end of a fade-in needs no action; what follows is for the end of a fade-out.
    if (tweenAlpha->Forward()) return;
    if (boostItemEffects.empty()) return tweenAlpha->object.SetActive(false);
    Refresh(boostItemEffects[currentIndex]);
    tweenAlpha->PlayForward();
}

void UIBoostItemIndicator::Refresh(const EffectState& state)
{
    boostName->SetText(state->Name());
    SetRemainingTime(state);
}

void UIBoostItemIndicator::SetRemainingTime(const EffectState& state)
{
    progressBar->SetValue(state->GetNormalizedRemainingTime());
    // Fractions of a second are dropped: 125.9 seconds become 125, passed to the text as 2 and 5.
    const auto seconds = static_cast<std::int64_t>(state->GetRemainingTimeSpan().TotalSeconds());
    timeRemain->SetText(TextOf("DIC_CMN_TIME_FORMAT", seconds / 60, seconds % 60));
}

void UIBoostItemIndicator::OnUpdateSelfYondel(YondelFieldData&)
{
    // With a boost listed the end label stays hidden, whatever has changed in the player's data.
    if (boostItemEffects.empty()) UpdateManaEffectEndIndicator();
}

void UIBoostItemIndicator::UpdateManaEffectEndIndicator()
{
    const bool hasYondel = FieldManager::HasYondel(), isShown = hasYondel && boostItemEffects.empty();
    UIUtility::SetActive(shortCutButton, hasYondel);
    UIUtility::SetActive(effectEndIndicatorRoot, isShown);
    // The label and sprites lie unused while the root is hidden, so they are chosen only when it
    // is shown.
    if (!isShown) return;
    const bool isInEliteDungeon = EliteDungeonModel::Get().IsNowEliteDungeon();
    effectEndLabel->SetText(
        StringTableHelper::Get(isInEliteDungeon ? "DIC_BATTLE_ELITE_LOST_MANA" : "DIC_FIELD_NO_BOOST_EFFECT", false));
    UIUtility::SetActive(manaEffectEndSprite, isInEliteDungeon);
    UIUtility::SetActive(effectEndSprite, !isInEliteDungeon);
}

void UIBoostItemIndicator::OnClickManaEffectExtendButton()
{
    const bool hasDungeonBoost = std::ranges::any_of(boostItemEffects,
        [](const EffectState& state) { return state->BoostType == StackBoostItem::Boost::EliteDungeonExp; });
    if (hasDungeonBoost || !EliteDungeonModel::Get().IsNowEliteDungeon()) return OpenBuffItemInventoryWindow();
    CommonDialogManager::Open_TwoEditedText(TextOf("DIC_FIELD_ASK_MANA_OR_BUFF_SHORTCUT"),
        TextOf("DIC_FIELD_SHORTCUT_MANA_EXTEND"), TextOf("DIC_FIELD_SHORTCUT_BUFF_ITEM"), OpenManaExtendWindow,
        OpenBuffItemInventoryWindow);
}

void UIBoostItemIndicator::OpenBuffItemInventoryWindow()
{
    if (!WindowManager::GetWindow(WindowIndex::GameMenu)) {
        WindowManager::PerformedToCreateAndWindow<UIGameMenu>(
            [](UIGameMenu& menu) { menu.OpenYondelAlertRazuz(); }, WindowIndex::GameMenu);
    }
    // Captured by value below, because the functions stored in the inventory's static settings
    // outlive this call.
    const auto isBoost = [](const StackItemInventoryInfo& item) {
        return item.Data()->effectType == enum_stackeditem_effect_type::boost;
    };
    const bool isAdvanced = Config::GetGameConfig().IsShowInventoryAdvancedMode;
    WindowManager::CreateAndOpen<UIInventoryWindowBase>(
        isAdvanced ? WindowIndex::AdvancedInventoryWindow : WindowIndex::InventoryWindow,
        [isBoost](UIInventoryWindowBase& inventory) {
            using Tab = UIInventoryWindowBase::InventoryTabType;
            // These temporary settings are made here rather than before the window opens: if the opening failed,
            // nothing would reset them.
            UIInventoryWindowBase::TemporarilyDefaultSortAction = [isBoost](StackItemInfos& items) {
                // Moves boosts to the front; the order within the boosts and within the other
                // items stays as it was.
                std::ranges::stable_partition(items, [&](const auto& item) { return isBoost(*item); });
            };
            UIInventoryWindowBase::TemporarilyDisableItemAction = std::not_fn(isBoost);
            UIInventoryWindowBase::KeepTabListOnToggle = true;
            inventory.Setup(UIInventoryWindowBase::InventoryWindowCategory::Others, false, true);
            inventory.ToggleTab(Tab::Others);
            inventory.ShowOnlySpecifiedTab({Tab::Others});
            inventory.ShowInventoryByTab(Tab::Others);
        });
}

void UIBoostItemIndicator::OpenManaExtendWindow()
{
    // Uses the window for joining an elite dungeon with the current dungeon's data, and forwards
    // the count it reports as a request to the model.
    WindowManager::CreateAndOpen<UIJoinEliteDungeonWindow>([](UIJoinEliteDungeonWindow& window) {
        window.Setup(EliteDungeonModel::Get().CurrentEliteDungeonData(), true,
            [](std::uint32_t count) { EliteDungeonModel::Get().RequestUpdateExtraFieldConditon(count); });
    });
}

} // namespace yondel
