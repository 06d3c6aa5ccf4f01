/*
 * Drives three buttons of the battle screen: the automatic camera, leaving the battle, and using a
 * kibidango. The camera button writes the setting and the running camera together. The escape
 * button follows a state that changes by time or by the battle's event, and the kibidango button
 * works out once, at its start, whether a click will be refused and why. Clicks then act on what
 * was prepared.
 */
#include "field/objects/hud/action_buttons.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/results/ui_battle_finish.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/boosts/stack_item_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/enigma_model.h"
#include "player/user_flag_model.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/ui/tween.h"

namespace yondel {

// Shows the stored setting, so it has to run after the setting has changed.
void UIActionAutoCamera::ChangeEnable()
{
    const bool isOn = Config::GetGameConfig().IsBattleAutoCamera;
    UIUtility::SetActive(btnEnable, isOn);
    UIUtility::SetActive(btnDisable, !isOn);
}

// Without a battle camera the click is ignored and the setting stays as it is.
void UIActionAutoCamera::OnClickAutoCamera()
{
    auto* camera = dynamic_cast<BattleCameraControl*>(CameraUtil::GetCameraControl());
    if (!camera) return;
    const bool isOn = !Config::GetGameConfig().IsBattleAutoCamera;
    Config::GetGameConfig().IsBattleAutoCamera = isOn;
    // The camera keeps its own flag, which must match the setting. Target, drag time and focus are
    // cleared as well, so that nothing from the previous mode carries over.
    camera->IsAutoPositioning = isOn;
    camera->AutoTrackingTarget = nullptr;
    camera->DraggedIntervalTime = 0;
    if (const auto& battle = BattleManager::GetInstance()) battle->UnfocusCharacter();
    ChangeEnable();
}

void UIActionEscape::OnStart() { startTime = GameTime::DateTimeNow(); }

void UIActionEscape::OnAppear()
{
    if (const auto& battle = BattleManager::GetInstance())
        Hear<&UIActionEscape::DontEscape>(battle->OnDontEscapeAction);
}

// The state can only stay or move up in the order of EscapeType, and values beyond NeverEscape are
// dropped. Once NeverEscape is reached, no later flag or waiting time enables the button again.
void UIActionEscape::DontEscape(std::uint32_t escapeFlag)
{
    const auto type = static_cast<EscapeType>(escapeFlag);
    if (type < escapeType || type > EscapeType::NeverEscape) return;
    escapeType = type;
    UIUtility::EnableButton(escapeButton, type == EscapeType::CanEscape);
}

// Counts from OnStart and only matters in TimeEscape. Leaving that state here makes the button's
// release and its effect happen just once.
void UIActionEscape::OnUpdate()
{
    if (escapeType != EscapeType::TimeEscape) return;
    if ((GameTime::DateTimeNow() - startTime).TotalSeconds() <= GameSettingsHelper::BattleCanEscapeTime) return;
    escapeType = EscapeType::CanEscape;
    UIUtility::EnableButton(escapeButton, true);
    EffectRootController::CreateOneShotUIEffect(
        {.id = EffectID::BattleUiActionEffect}, EffectLoadNotification(*this, [this](EffectController* effect) {
            // Runs when the effect has loaded, so it uses the button's position at that time; the
            // effect is null if there is none to place.
            if (effect) effect->transform.SetPosition(transform.Position());
        }));
}

void UIActionEscape::OnClickEscape()
{
    using State = UIBattleFinish::FinishState;
    UIBattleFinish::Show(EnigmaModel::Get().IsNowEnigmaMode() ? State::EnigmaEscape : State::Escape);
}

// Hides the button if the feature is locked, the player isn't fighting or the monster drops
// nothing. Otherwise it stores the reason for a refusal, if there is one, in refusalKey for
// OnClickKibidan.
void UIActionKibidango::OnStart()
{
    const DatabaseAsset& data = DatabaseAsset::GetInstance();
    const auto& manager = BattleManager::GetInstance();
    const bool fights = manager && manager->SelfPlayerInfo().inbattle; // otherwise the player is only a spectator
    const auto battle = fights ? manager->BattleData : nullptr;
    const auto drop = battle ? data.GetDropData(battle->monsterDrop) : nullptr;
    const bool isUnlocked = UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem)
                                .GetBitValue(UserFlagKey::IndexMenuItemBattleKibidan) != 0;
    if (!isUnlocked || !drop || drop->items.empty()) return object.SetActive(false);

    const auto bait = ItemInventoryModel::Get().FindStackItem(GameSettingsHelper::KibidanNormalItemCode);
    const std::uint32_t count = bait ? bait->Count : 0;
    UIUtility::SetLabelText(countLabel, TextOf("DIC_BATTLE_KIBIDAN_COUNT", count));
    // Only the first item of the drop is judged. If the limit for the yondel's level is 3, a beast
    // of rarity 4 is refused, unless the battle ignores the level; an item that isn't a beast
    // counts as not fitting.
    const auto beast = CharacterTableHelper::GetCharacterData(drop->items[0].code);
    const auto level = data.GetYondelLevelData(YondelFacilityInstallModel::Get().YondelExp);
    const bool fits = beast && std::cmp_less_equal(beast->rarity, OrEmpty(level).beastRarityLimit);
    if (count == 0)
        refusalKey = "DIC_BATTLE_KIBIDAN_ERROR_NONE";
    else if (!fits && !battle->monsterDropIgnoreYondelLevel)
        refusalKey = "DIC_BATTLE_KIBIDAN_ERROR_YONDEL_LEVEL";
    // The button only changes colour and can still be clicked, because the click is what shows the
    // reason.
    if (refusalKey && btnSprite) btnSprite->SetColor(btnNonActiveColor);
}

void UIActionKibidango::OnClickKibidan()
{
    if (refusalKey) {
        UIUtility::SetLabelText(errorLabel, TextOf(refusalKey));
        // Without this, a second click wouldn't play the message from its beginning.
        errorTween->Rewind();
        return errorTween->PlayForward();
    }
    // Hidden at once, so that a second click can't use another item.
    object.SetActive(false);
    const auto& battle = BattleManager::GetInstance();
    if (BattleObjectData* yondel = battle ? battle->SelfYondel() : nullptr)
        battle->CreateConditionDamageEffect(EffectID::KibidanFire, *yondel);
    // The item is used even if there is no yondel to show the effect on.
    StackItemManager::UseStackItem(GameSettingsHelper::KibidanNormalItemCode);
}

} // namespace yondel
