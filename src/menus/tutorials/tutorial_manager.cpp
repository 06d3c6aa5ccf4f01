/*
 * Listens for newly installed facilities and for menus, and starts the tutorial that belongs to
 * each unless the player's flags say it is over. Smithing has its own window, most other
 * facilities go through UITutorialControl, and the second pump shows a description. Menu tutorials
 * pass from StartMenuTutorial to EndMenuTutorial, with startedMenuTutorials holding the keys in
 * between; the avatar stays disabled until that list is empty.
 */
#include "menus/tutorials/tutorial_manager.h"

#include "core/settings/game_settings_helper.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "menus/game_menu/facility_windows.h"
#include "menus/tutorials/tutorial_table.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "player/user_flag_model.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

void EnableAvatar(bool isEnabled)
{
    if (auto* self = OwnPlayer()) self->IsEnable = isEnabled;
}

/// Opens the tutorial's window, which closes by itself if the player has already had the tutorial.
std::function<void()> Requesting(TutorialType type)
{
    // The table is read when the event fires. The type needs a row with a window there, since the
    // optional is dereferenced without a test.
    return [type] {
        if (WindowManager::IsActiveWindow(*Tutorial::OfType(type).window)) return;
        WindowManager::PerformedToCreateAndWindow<UITutorialControl>(
            [type](UITutorialControl& control) { control.RequestTutorialType(type); });
    };
}

} // namespace

void TutorialManager::InitializeManager()
{
    SetInstance(*this);
    auto& model = YondelFacilityInstallModel::Get();
    model.OnSmithingFacilityInstalled.Add<&TutorialManager::OnSmithingFacilityInstalled>(*this);
    model.OnLotteryFacilityInstalled.Add(*this, Requesting(TutorialType::Lottery));
    model.OnEquipStrengtheningFacilityInstalled.Add(*this, Requesting(TutorialType::EquipStrengthening));
    model.OnSkillStrengtheningFacilityInstalled.Add(*this, Requesting(TutorialType::SkillStrengthening));
    model.OnSecondPumpFacilityInstalled.Add<&TutorialManager::PlayTutorialLumpCollect>(*this);
}

void TutorialManager::FinalizeManager()
{
    auto& model = YondelFacilityInstallModel::Get();
    // Has to name each event that InitializeManager subscribes to. Removal goes by owner, which
    // also covers the handlers made by Requesting.
    for (Event<>* event : {&model.OnSmithingFacilityInstalled, &model.OnLotteryFacilityInstalled,
             &model.OnEquipStrengtheningFacilityInstalled, &model.OnSkillStrengtheningFacilityInstalled,
             &model.OnSecondPumpFacilityInstalled})
        event->RemoveAll(*this);
    RemoveInstance();
}

void TutorialManager::StartMenuTutorial(std::string_view flagKey)
{
    // The flag is set only at the end, so the list is what stops a second start of a tutorial that
    // is still running.
    if (IsTutorialEnd(flagKey) || DisableMenuTutorial || std::ranges::count(startedMenuTutorials, flagKey) != 0) return;
    // A copy, not a reference: the list may reallocate, and EndMenuTutorial erases the element
    // while it still uses the key.
    const std::string key = startedMenuTutorials.emplace_back(flagKey);
    FieldManager::ForceSelfMoveStop(false);
    EnableAvatar(false);
    WindowManager::PerformedToCreateAndWindow<&UITutorialControl::RequestMenuTutorial>(key,
        std::function<void(bool)>(WhileAlive(*this, [this, key](bool isCutOff) { EndMenuTutorial(key, !isCutOff); })));
}

void TutorialManager::EndMenuTutorial(const std::string& flagKey, bool hasSeenIt)
{
    // A tutorial that was cut off leaves its flag clear and its key is dropped from the list, so
    // the menu can start it again later.
    if (hasSeenIt) SendTutorialEnd(flagKey);
    std::erase(startedMenuTutorials, flagKey);
    // With two tutorials started, the end of the first leaves one key and the avatar stays
    // disabled; the end of the second enables it.
    if (startedMenuTutorials.empty()) EnableAvatar(true);
}

bool TutorialManager::IsTutorialEnd(std::string_view flagKey)
{
    return UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetFlag(flagKey);
}

void TutorialManager::SendTutorialEnd(std::string_view flagKey)
{
    UserFlagModel::GetInstance().Set(UserFlagKey::CategoryTutorial, flagKey, 1);
}

int TutorialManager::GetMenuDramaId(std::string_view flagKey) { return Tutorial::OfKey(flagKey).dramaId; }

void TutorialManager::OnSmithingFacilityInstalled()
{
    constexpr WindowIndex window = WindowIndex::TutorialSmithing;
    if (!WindowManager::IsActiveWindow(window) && !IsTutorialEnd(UserFlagKey::IndexTutorialSmithing))
        WindowManager::CreateAndOpen(window);
}

void TutorialManager::PlayTutorialReproductionEvent(std::function<void()> onDramaEnd)
{
    if (IsTutorialEnd(UserFlagKey::IndexTutorialReproductionEvent)) return;
    const Ref<UIYondelFacilityEdit> editor = WindowManager::GetWindow<UIYondelFacilityEdit>();
    if (editor) editor->SetActiveFacilityUI(false);
    // Captures by value, because it runs after this function has returned. The editor's interface
    // comes back even if the drama is cut short.
    const auto finish = [editor, onDramaEnd](const DramaEnd& end) {
        if (editor) editor->SetActiveFacilityUI(true);
        if (end.isCutShort) return;
        const Ref<UIDrama> drama = UIDrama::Instance;
        // With no drama window open there is no closing to wait for, so the callback runs at once;
        // otherwise it runs when the window has closed.
        if (!drama || !drama->IsOpen()) return SafeInvoke(onDramaEnd);
        drama->ActionOnClosed.SetOnly(*drama, [onDramaEnd](WindowBase& window) {
            window.ClearAction();
            SafeInvoke(onDramaEnd);
        });
        drama->Close();
    };
    UIDrama::Play({.code = GameSettingsHelper::TutorialReproductionEventDramaId, .result = finish});
    // Set as soon as the drama is requested, so one that is cut short is not offered again.
    SendTutorialEnd(UserFlagKey::IndexTutorialReproductionEvent);
}

void TutorialManager::PlayTutorialLumpCollect()
{
    if (IsTutorialEnd(UserFlagKey::IndexTutorialLumpCollect)) return;
    UIYondelFacilityDescriptionWindow::Create(GameSettingsHelper::TutorialLumpCollectBundleId);
    SendTutorialEnd(UserFlagKey::IndexTutorialLumpCollect);
}

// Opens the window without looking at the flag.
void TutorialManager::PlayTutorialBeastFloor() { WindowManager::CreateAndOpen(WindowIndex::TutorialBeastFloor); }

} // namespace yondel
