/*
 * Joins the parts of the battle HUD and feeds them from the battle manager. OnCreate makes the
 * maps and connects the wheels, OnAppear adds the battle listeners, and Setup then attaches the
 * player's own yondel, whose pointer decides whether firing and aiming are updated. After that,
 * events refresh HP, scores and areas, while OnUpdate handles the round time and keys. OnDisappear
 * ends the parts and clears the pointer.
 */
#include "yondel/hud/yondel_battle_field_menu.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/translated.h"
#include "ui/motion/presentation.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/buttons/ui_yondel_battle_hud_skill_button.h"
#include "yondel/hud/editing/hud_editor.h"
#include "yondel/hud/maps/battle_maps.h"
#include "yondel/hud/plates/ui_yondel_battle_boss_hp.h"
#include "yondel/hud/plates/ui_yondel_battle_conquest_area_info.h"
#include "yondel/hud/results/yondel_battle_team_result_window.h"
#include "yondel/hud/small_widgets.h"
#include "yondel/lobby/yondel_battle_option_menu.h"

#include "engine/camera.h"
#include "engine/input/raw_input.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

// Compared with the HP share by "less than": 29 of 100 HP is in the danger zone, 30 of 100 isn't.
constexpr float hp_danger_zone = 0.3f;
constexpr std::uint64_t lastSeconds = 30; // the last seconds of a round are shown large

constexpr Key keyC{'c'}, keyM{'m'}, keyQ{'q'}, keyZ{'z'};

} // namespace

using Self = YondelBattleFieldMenu;

Self::YondelBattleFieldMenu() = default;
Self::~YondelBattleFieldMenu() = default;

UIYondelBattleRealTimeHelpMsgController& Self::GetRealTimeHelpMsgController() const
{
    return *realTimeHelpMsgController;
}
UIYondelBattleFieldMenuTutorialCtrl& Self::TutorialCtrl() const { return *tutorialCtrl; }

void Self::OnCreate()
{
    HUDController->InitializeHUDController(*uiPanel());
    HUDController->object.SetActive(false);
    object.Need<YondelBattleMapStampManager>();
    // Both maps are made here because HandleKeys and ShowMaps use them without a null test.
    miniMap = UIUtility::InstantiateGetComponent(miniMapRoot, miniMapTemplate);
    expandMap = UIUtility::InstantiateGetComponent(expandMapRoot, expandMapTemplate);
    tutorialCtrl->SetOrigins(movePadRootWidget.Get(), firing.fireButtonRootObj->Get<UIWidget>(),
        firing.primarySkillButton->object.Get<UIWidget>());
    talking.ConnectWheels();
}

void Self::OnAppear()
{
    realTimeHelpMsgController->Init(helpMsgs);
    talking.Begin(WhileOpen());
    selfConditions.UpdateScreenEffect(nullptr);
    UIUtility::SetActive(timeCountRootObj, false);
    const auto& battle = YondelBattleManager::GetInstance();
    // Without a battle there is nothing to listen to, so just the situation bar is hidden.
    // OnUpdate has the same test and stays idle as well.
    if (!battle) return UIUtility::SetActive(battleSituationBar, false);

    ReAttachUI();
    Hear<&Self::UpdateTeamScore>(battle->onRecvTeamScoreUpdate);
    Hear<&Self::OnChangeCameraMode>(battle->OnChangeCameraMode);
    Hear<&Self::OnSelfYondelJoinConquestArea>(battle->onSelfMovingToConquestArea);
    Hear<&Self::UpdateBattleSituationBar>(battle->onRecvAreaDominated);
    // The listener runs only at the next change of an area, so the bar is filled once by hand.
    UpdateBattleSituationBar();
    UIUtility::SetActive(
        existButton, battle->IsTutorial() || battle->IsVisitor || battle->IsMode(YondelBattleGameMode::ShootingRange));
    if (!battle->IsTutorial()) tutorialCtrl->HideCopy();
    SetActiveVisitorObject(battle->IsVisitor);
    UIUtility::SetActive(movePadRootWidget, true);
    UIUtility::SetActive(firing.fireButtonRootObj, true);
}

void Self::OnDisappear()
{
    // Undoes the attachment made by ReAttachUI.
    if (const auto& battle = YondelBattleManager::GetInstance()) battle->DettachInputUI();
    if (HUDController) HUDController->AbortAllParameterEdit();
    selfConditions.UpdateScreenEffect(nullptr);
    firing.End();
    aiming.End();
    // Must be cleared, as OnUpdate, OnSelfHPChanged and InitialazeMiniMap take a set pointer to
    // mean that there is an own yondel.
    selfFieldYondelCharacter = nullptr;
}

void Self::ReAttachUI()
{
    if (const auto& battle = YondelBattleManager::GetInstance())
        battle->AtachUIInputUI(*movePadTransform, *movePadRootWidget, Vec2(ScreenOf(*this).UnitsPerPixel()), *this);
}

// A null ownYondel is allowed: everything about the player's own yondel is then skipped, and just
// the conditions, the scores and the conquest panel are set up.
void Self::Setup(YondelBattleFieldCharacterYondel* ownYondel)
{
    const auto& battle = YondelBattleManager::GetInstance();
    selfConditions.Begin();
    if (ownYondel) {
        // Has to be set before OnSelfHPChanged is called below, which returns at once without it.
        selfFieldYondelCharacter = ownYondel;
        Hear<&Self::OnSelfHPChanged>(ownYondel->BattleData->OnChangeHP);
        Hear<&Self::OnSelfDestoried>(ownYondel->BattleCharacterController->onDead);
        Hear<&Self::OnSelfRevival>(ownYondel->BattleCharacterController->onRevival);
        Hear(ownYondel->OnConditionRateUpdated,
            [this](const YondelBattleConditionInfo& info) { selfConditions.Update(info, firing.Weapons()); });
        OnSelfHPChanged();
        firing.Begin();
        aiming.Begin();
        OnOptionUpdate();
        // The tutorial always shows the fire button, whatever the player's option says. This must
        // come after OnOptionUpdate, which would otherwise overwrite it.
        if (battle->IsTutorial()) {
            firing.NoneFireButtonMode = false;
            UIUtility::SetActive(firing.fireButtonRootObj, true);
        }
    }
    const bool isPvP = battle->IsPvP();
    UIUtility::SetActive(allyTeamScoreObjRoot, isPvP);
    UIUtility::SetActive(enemyTeamScoreObjRoot, isPvP);
    if (isPvP) UpdateTeamScore();
    currentUIConquestInfo->SetUIAcive(false);
}

void Self::OnUpdate()
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle || !IsHearing()) return;
    if (selfFieldYondelCharacter) {
        firing.Update();
        aiming.Update();
    }
    ShowRoundTime();
    HandleKeys();
}

void Self::ShowRoundTime()
{
    const auto left = TruncateTo<std::uint64_t>(YondelBattleManager::GetInstance()->RoundTimeLeft);
    // Stores the new value and compares the old one in one step, so the label is rewritten only
    // when the whole second changes.
    if (std::exchange(shownRoundTime, left) == left) return;
    const bool isLong = left >= lastSeconds;
    // 95 seconds pass 1 and 35 to the time format. At 30 the long form is still used; from 29 on,
    // the bare seconds are shown in red at 1.5 times the size.
    roundTimeLabel->SetText(isLong ? TextOf("DIC_CMN_TIME_FORMAT2", left / 60, left % 60) : std::to_string(left % 60));
    roundTimeLabel->SetColor(isLong ? Color{1, 1, 1, 1} : Color{1, 0, 0, 1});
    roundTimeLabel->transform.SetLocalScale(Vec3(isLong ? 1 : 1.5f));
}

void Self::HandleKeys()
{
    const auto& battle = YondelBattleManager::GetInstance();
    for (const RawEvent& event : object.GetScene().Service<RawInput>().Events()) {
        const auto* key = std::get_if<KeyEvent>(&event);
        // Keys are skipped while a chat message is being written, or typing an "m" would toggle
        // the map.
        if (!key || key->repeated || talking.IsWriting()) continue;
        // Releasing C or Z closes the wheels, and the cancel event goes out with it.
        if (!key->down && (key->key == keyC || key->key == keyZ)) OnClickCloseStampMenuButton();
        if (!key->down && key->key == keyM) battle->ShowCursorOpenMap = expandMap->InverseActive();
        // Q shows the large map just while it is held, so both press and release are handled here,
        // unlike M, which toggles on release.
        if (key->key == keyQ) {
            expandMap->object.SetActive(key->down);
            battle->ShowCursorOpenMap = key->down;
        }
    }
}

void Self::OnSelfHPChanged()
{
    if (isEditingHpBar || !selfFieldYondelCharacter) return;
    const YondelBattleBattleData& own = *selfFieldYondelCharacter->BattleData;
    // The bar itself remembers the last share, so it has to be read before SetValue. Falling from
    // 0.8 to 0.5 shakes the bar; healing doesn't.
    const float before = selfHpBar->Value();
    // A MaxHp of 0 counts as an empty bar, which avoids dividing by zero.
    const float now = own.MaxHp > 0 ? static_cast<float>(own.NowHp()) / static_cast<float>(own.MaxHp) : 0;
    selfHpBar->SetValue(now);
    if (now < before) hpBarShakerController->Shake(hpBarShakeDuration, hpBarShakeMagnitude);
    UIUtility::SetActive(hpBarDangerTweenRootObj, now < hp_danger_zone);
}

void Self::OnSelfHPBarHUDEditStart()
{
    isEditingHpBar = true;
    // While the flag is set, HP changes no longer reach the bar, and it stays at 0.
    selfHpBar->SetValue(0);
}

void Self::OnSelfHPBarHudEditEnd()
{
    // The flag has to be cleared first, or OnSelfHPChanged would return early. The bar rises from
    // 0 here, so this refresh never shakes it.
    isEditingHpBar = false;
    OnSelfHPChanged();
}

void Self::OnSelfDestoried(std::uint64_t respawnSeconds)
{
    // The limit of one hour is applied before the cast, since a huge unsigned value could become
    // negative and skip the countdown.
    StartCountDown(static_cast<std::int64_t>(std::min<std::uint64_t>(respawnSeconds, 3600)),
        TextOf("DIC_Qvx_MENU_ITEM_RETURN_TO_BATTLE"));
    aiming.Release();
}

void Self::OnSelfRevival() { firing.ResetSkills(); }

void Self::UpdateTeamScore()
{
    const auto& battle = YondelBattleManager::GetInstance();
    selfTeamScoreLabel->SetText(std::to_string(battle->SelfTeamScore()));
    enemyTeamScoreLabel->SetText(std::to_string(battle->EnemyTeamScore()));
}

void Self::UpdateBattleSituationBar()
{
    const auto& battle = YondelBattleManager::GetInstance();
    const auto& areas = battle->conquestAreas;
    // CreateSituationBar is reached only in PvP, because the tests run from left to right.
    const bool isShown = battle->IsPvP() && battle->CreateSituationBar() && !areas.empty();
    UIUtility::SetActive(battleSituationBar, isShown);
    if (!isShown) return;
    const auto heldBy = [&](std::uint32_t team) {
        return static_cast<float>(
            std::ranges::count_if(areas, [&](const auto& area) { return area->OwnerTeamId == team; }));
    };
    const float all = static_cast<float>(areas.size()), free = heldBy(0);
    // Free areas count for both sides. With 3 areas, of which 2 are own and 1 is free, the share
    // is (2 + 1) / (3 + 1) = 0.75; with one own, one enemy and one free it is 0.5.
    const float share = free == all ? 0.5f : (heldBy(battle->SelfTeamID) + free) / (all + free);
    // Leaves a strip for the losing side even when one team holds everything.
    // battleSituationBarMin must not exceed 0.5, as std::clamp needs its lower limit to be no
    // greater than the upper one.
    battleSituationBar->SetValue(std::clamp(share, float(battleSituationBarMin), 1 - battleSituationBarMin));
}

// A new countdown replaces the running one, so the old routine is stopped before another starts.
// With zero or negative seconds nothing is shown, and onFinished runs before this function
// returns.
void Self::StartCountDown(std::int64_t seconds, std::string title, std::function<void()> onFinished)
{
    UIUtility::SetActive(timeCountRootObj, false);
    UpdateCountDownRoutine.Stop();
    if (seconds > 0)
        UpdateCountDownRoutine = StartRoutine(
            CountDown(GameTime::Now().AddSeconds(double(seconds)), std::move(title), std::move(onFinished)));
    else if (onFinished)
        onFinished();
}

// The parameters are taken by value because the routine goes on after its caller has returned;
// references could then point to dead objects.
Routine Self::CountDown(GameTime end, std::string title, std::function<void()> onFinished)
{
    timeCountLabelTitle->SetText(title);
    UIUtility::SetActive(timeCountRootObj, true);
    while (GameTime::Now() < end) { // also counts the time while the app is in the background
        const double seconds = (end - GameTime::Now()).TotalSeconds();
        // The fraction is cut off, so 2.9 seconds are shown as 2 and the last second reads 0.
        readyTimeCountLabel->SetText(std::to_string(TruncateTo<std::uint32_t>(seconds)) + Translated("秒"));
        co_await NextFrame();
    }
    aiming.LeaveTarget();
    UIUtility::SetActive(timeCountRootObj, false);
    if (onFinished) onFinished();
}

void Self::InitializeHpBossBar(YondelBattleFieldCharacterBase* boss) { bossHPController->InitializeHpBossBar(boss); }

void Self::InitialazeMiniMap(std::uint32_t mapId)
{
    // Team and object come from the own yondel, so Setup has to run first. Visitors have none and
    // pass these numbers in themselves.
    if (!selfFieldYondelCharacter) return;
    ShowMaps(mapId, selfFieldYondelCharacter->BattleData->TeamId, selfFieldYondelCharacter->ObjectId, false);
}

void Self::InitialazeMiniMapForVisitor(std::uint32_t mapId, std::uint32_t teamId, std::uint32_t objectId)
{
    ShowMaps(mapId, teamId, objectId, true);
}

void Self::ShowMaps(std::uint32_t mapId, std::uint32_t teamId, std::uint32_t objectId, bool isVisitor)
{
    // Both maps get the same team data, so they show the same side as the player's own.
    for (UIYondelBattleFieldMap* map : {&miniMap->FieldMap(), &expandMap->FieldMap()})
        map->InitializeTeamInformation(teamId, objectId, isVisitor);
    miniMap->SetupMapId(mapId);
    miniMap->SetExpandmap(*expandMap);
    expandMap->FieldMap().Setup(mapId);
}

void Self::OnSelfYondelJoinConquestArea(bool join, std::uint32_t areaId)
{
    const auto& areas = YondelBattleManager::GetInstance()->conquestAreas;
    // The panel follows one area at a time. Dropping it from all areas first also keeps a repeated
    // join from adding the listener twice.
    for (const auto& area : areas) area->onStateUpdated.RemoveAll(*currentUIConquestInfo);
    currentUIConquestInfo->SetUIAcive(false);
    const auto area = std::ranges::find_if(areas, [&](const auto& area) { return area->El.eventlocid == areaId; });
    if (!join || area == areas.end() || !(*area)->FieldUI) return;
    currentUIConquestInfo->SetUIAcive(true);
    // Copies the present state at once; the listener added next brings just the later changes.
    currentUIConquestInfo->CopyInfo(*(*area)->FieldUI);
    (*area)->onStateUpdated.Add<&UIYondelBattleConquestAreaInfo::UpdateInfo>(*currentUIConquestInfo);
}

void Self::SetActiveVisitorObject(bool isVisitor)
{
    UIUtility::SetActiveObjects(visitorShowObjects, isVisitor);
    UIUtility::SetActiveObjects(visitorHideObjects, !isVisitor);
}

void Self::OnChangeCameraMode(YondelBattleCameraMode mode, SceneObject*)
{
    using Mode = YondelBattleCameraMode;
    firing.OnChangeCameraMode(mode);
    UIUtility::SetActiveObjects(
        changeVititTargetObjects, mode == Mode::FollowWatch || mode == Mode::FollowWatchFixedHorizon);
    const bool isVisitor = YondelBattleManager::GetInstance()->IsVisitor;
    // Players in the battle get an empty label, as do visitors in a mode that isn't listed.
    currentCameraModeLabel->SetText(!isVisitor                  ? ""
                                    : mode == Mode::FreeWatch   ? TextOf("DIC_Qvx_CAMERA_FREE_WATCH")
                                    : mode == Mode::FollowWatch ? TextOf("DIC_Qvx_CAMERA_FOLLOW_WATCH")
                                    : mode == Mode::FollowWatchFixedHorizon
                                        ? TextOf("DIC_Qvx_CAMERA_FOLLOW_WATCH_FIXED_HORIZON")
                                        : "");
}

void Self::OnClickSwitchVisitorCameraMode() { YondelBattleManager::GetInstance()->SwitchVisitorCameraMode(); }
void Self::OnClickFollowNextTarget() { YondelBattleManager::GetInstance()->CountUpVisitTargetPlayerIndex(); }
void Self::OnClickFollowPrevTarget() { YondelBattleManager::GetInstance()->CountDownVisitTargetPlayerIndex(); }

void Self::OnClickPartActionMode() { YondelBattleManager::GetInstance()->RequestAtivePartActionMode(); }

void Self::OnClickExit() { YondelBattleManager::GetInstance()->RequestLeaveBattle(); }

/// Closes the chat input and the stamp wheels, or leaves the HUD editor.
void Self::OnBackKey()
{
    // Edit mode is handled first and alone, because the stamp wheel's close function ignores calls
    // during editing.
    if (UIYondelBattleHUDController::IsEditMode) return HUDController->OnClickCloseEditMode();
    OnClickCloseChatButton();
    OnClickCloseStampMenuButton();
}

void Self::OnClickOptionButton()
{
    // The options window may outlive this menu, so the callback holds a Ref and tests it before
    // starting the editor.
    WindowManager::CreateAndOpen<YondelBattleOptionMenu>([self = Ref(this)](YondelBattleOptionMenu& options) {
        options.SetUp(true, [self] {
            if (self) self->StartHudEdit();
        });
        options.RequestChangeTag(YondelBattleOptionMenu::OptionPanelTag::General, true);
    });
}

void Self::OnOptionUpdate()
{
    GameConfig& config = Config::GetGameConfig();
    firing.NoneFireButtonMode = config.YondelBattleNoneFireButtonMode;
    UIUtility::SetActive(firing.fireButtonRootObj, !firing.NoneFireButtonMode);
    ReAttachUI(); // ends a drag on the other pad
    UIUtility::SetActive(movePadRootWidget, !config.YondelBattleAlternateJoystickMode);
}

// Turns the viewport range of 0 to 1 into HUD units around the middle of the screen: on a width of
// 1920, a viewport x of 0.75 becomes 480. The depth is passed on in z.
Vec3 Self::PlaceOnHud(Vec3 place) const
{
    const Camera* camera = CameraUtil::FindMainCamera();
    // Without a camera the place is the middle of the screen with a depth of -1, which
    // CalcuateScreenPosition treats as not visible.
    const Vec3 seen = camera ? camera->ToViewport(place) : Vec3(0.5f, 0.5f, -1);
    return Vec3((Vec2(seen) - 0.5f) * ScreenOf(*this).Bounds().Size(), seen.z);
}

Self::ScreenPositionStruct Self::CalcuateScreenPosition(
    Vec3 worldPosition, float height, float sizeOffset, float screenHeightOffset) const
{
    const Vec2 half = ScreenOf(*this).Bounds().Size() * 0.5f;
    const Vec3 seen = PlaceOnHud(worldPosition + upAxis * height);
    // Tested against the full screen before clamping, since a clamped place would nearly always
    // pass.
    const bool isVisible = glm::all(glm::lessThan(glm::abs(Vec2(seen)), half)) && seen.z > 0;
    // The maximum with 0 keeps the lower clamp limit from passing the upper one when sizeOffset is
    // larger than half the screen.
    const Vec2 room = glm::max(half - sizeOffset, Vec2(0)), shift(0, -screenHeightOffset);
    // A point behind the camera has its x turned round, so the marker ends up on the other side.
    Vec2 place(seen.z < 0 ? -seen.x : seen.x, seen.y);
    // With half a screen of 960 by 540, a sizeOffset of 60 and a screenHeightOffset of 40, x stays
    // within -900 to 900 and y within -520 to 440.
    place = glm::clamp(place, -room + shift, room + shift);
    // The angle belongs to the clamped place and is measured from the right: 0 at the right edge,
    // 90 straight above the middle.
    return {isVisible, Vec3(place, 0), glm::degrees(std::atan2(place.y, place.x))};
}

void Self::StartHudEdit() { HUDController->ActiveEditorMode(true); }

void Self::OnTapScore()
{
    if (UIYondelBattleHUDController::IsEditMode || YondelBattleManager::IsStandardAloneInput()) return;
    WindowManager::CreateAndOpen<&YondelBattleTeamResultWindow::RequestOpen>(true);
}

} // namespace yondel
