/*
 * Plays the results of a won battle as one long routine, CoWinResultStart, which awaits the stages
 * one after another. Init takes over the party and starts it; ShowSpoils, the level stage and
 * RunJoinStage then follow in that order. Stages are created with MakeStage, which also records
 * them in `stages`, and AwaitStage holds the routine until a stage is closed by a tap or by the
 * automatic mode. DeleteStages clears the record between the sections and when the window
 * disappears. The automatic and fast settings are read anew while the routine runs, so switching
 * them takes effect in the middle of the results.
 */
#include "battle/results/ui_battle_win_window.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/conditions/condition_controller.h"
#include "battle/objects/battle_roster.h"
#include "battle/results/monster_join.h"
#include "characters/panels/ui_character_join_detail_window.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/field_scene.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/start_positions.h"
#include "field/objects/states/object_state.h"
#include "field/objects/states/object_state_controller.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/lookup.h"
#include "menus/level_up/stages/result_stage.h"
#include "menus/level_up/stages/treasure_stages.h"
#include "menus/level_up/stages/ui_level_up_window.h"
#include "net/vectors.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/dialog/message_windows.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "ui/window/window_routines.h"

#include "engine/camera.h"
#include "engine/numbers.h"
#include "engine/object_template.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {

namespace {

constexpr std::uint32_t victoryTalk = 17, treasureTalk = 24;
constexpr float poseSeconds = 3, backWindowOpenSpeed = 0.2f;
constexpr float autoWaitLimitTime = 3; // seconds for each step in which a monster joins
// Full width but no height: the back window unfolds vertically when its scale goes from here to 1,
// and closes by the way back.
constexpr Vec3 folded{1, 0, 1};

bool IsAutomatic() { return Config::GetGameConfig().AutoResultButton; }
bool IsFast() { return Config::GetGameConfig().AutoResultSpeed; }

/// Creates the defeated monster where the camera's flight ends; without a flight, at the first hero's place and turned
/// to the camera.
BattleObjectData* CreateCharacterModel(std::uint64_t code, bool cameraFlies, const VictoryStage::Party& party)
{
    const auto& battle = BattleManager::GetInstance();
    const Camera* camera = CameraUtil::FindMainCamera();
    if (!battle || !camera) return nullptr;
    const Transform& eye = camera->transform;
    // The half turn around the vertical axis reverses x and z but keeps the slope: a view along
    // (0, -0.5, 0.8) becomes (0, -0.5, -0.8). The ray therefore still points down to the ground,
    // now from a point 10 units further along z.
    const Vec3 ground = VictoryStage::GroundAlong(eye.Position() + Vec3(0, 0, 10), Turn({0, 180, 0}) * eye.Forward());
    const int yaw = TruncateTo<int>(eye.WorldAngles().y);
    const Vec3 front = !party.empty() && party.front() ? party.front()->Position() : Vec3(0);
    // With a flight the monster gets the camera's own yaw. Without one it is turned around to face
    // the camera: a yaw of 200 gives (200 + 180) % 360 = 20.
    const auto place = cameraFlies ? c3sVectorDirection(ground, yaw) : c3sVectorDirection(front, (yaw + 180) % 360);
    BattleObjectData* monster = battle->CreateBattleCharacter(
        FieldScene::MakeDummyBattlePlayer(UIBattleWinWindow::joinMonsterObjectId, code, 1, place),
        OBJECT_CONTROL_TYPE::MANUAL, true, true);
    if (!monster) return nullptr;

    monster->SetPlayerLayer();
    StartPositions::SetUpStartPosition(*monster, place);
    // Large monsters are limited to scale 1, so 1.8 becomes 1 while 0.6 stays as it is.
    Utility::AppearCharachter(monster->transform, std::min(monster->ModelScale, 1.0f), true);
    // The monster lies defeated during the camera's flight; RunJoinStage raises it afterwards.
    if (monster->StateCtrl) monster->StateCtrl->ForceChangeState(OBJECT_STATE::DEAD_LOOP);
    const auto& person = OrEmpty(monster->PersonData());
    monster->transform.SetLocalPosition(
        monster->transform.LocalPosition() +
        Vec3(person.confirmBeastJoinViewWidth, person.confirmBeastJoinViewHeight, person.confirmBeastJoinViewDepth));
    return monster;
}

// Returns at once if the player has chosen to skip known monsters and the library already has this
// one open. With `closesItself` the window goes away after readingSeconds, since otherwise the
// routine would wait for a player who may not be watching.
Routine PresentNewMonster(std::uint64_t code, bool closesItself)
{
    constexpr float readingSeconds = 8;
    const auto& library = CharacterLibraryManager::GetInstance();
    if (Config::GetGameConfig().MonsterJoinSkipButton && library && library->IsOpen(code)) co_return;
    co_await ShowUntilClosed<UICharacterJoinDetailWindow>([=](UICharacterJoinDetailWindow& window) {
        window.SetUpCharacter(code, 0, false, false, false);
        if (closesItself) Delay(window, readingSeconds, [&window] { window.Close(); });
    });
    WindowManager::Delete(WindowIndex::CharacterJoinDetailWindow);
}

} // namespace

void UIBattleWinWindow::Init(const DataResultWin& result)
{
    ClearFightEffects();
    Begin();
    UIUtility::SetActive(banner, true);
    UIUtility::SetActive(backWindow, false);
    const auto party = VictoryStage::TakeOverParty(OBJECT_STATE::VICTORY);
    for (const auto& hero : party)
        if (hero->ConditionCtrl) hero->ConditionCtrl->ClearCondition();
    StartRoutine(CoWinResultStart(result, party));
}
// The routine can be cut off while a stage is still on the screen, so the stages are deleted here
// as well as between the sections.
void UIBattleWinWindow::OnDisappear()
{
    FinishPanel::OnDisappear();
    DeleteStages();
}
// Without a winning clip this window started no victory flight, so whatever the camera is playing
// is left alone.
void UIBattleWinWindow::StopCameraAnimation() const
{
    if (AnimationPlayer* player = VictoryStage::CameraAnimation(); player && WinningCameraAnimation) player->Stop();
}
// An entry may refer to an object that has since been destroyed, or to one without a ResultStage;
// both are passed over.
void UIBattleWinWindow::SwitchConfirmButtonActive() const
{
    for (const auto& made : stages)
        if (auto* stage = made ? made->Get<ResultStage>() : nullptr) stage->SwitchConfirmButtonActive(!IsFast());
}

// The parameters are taken by value because the routine goes on long after Init has returned; a
// reference to Init's `result` could be dangling by the first resume.
Routine UIBattleWinWindow::CoWinResultStart(DataResultWin result, VictoryStage::Party party)
{
    // If a stage fails, the window must still finish, or the player would be stuck in a finished battle.
    const Ref<UIBattleWinWindow> self = this;
    // The guard runs on a normal end, on an exception and when the routine itself is destroyed. In
    // the last case the window may be gone already, hence the test of `self`.
    const ScopeExit end([self] {
        if (self) self->Finish();
    });
    VictoryStage::PlayCameraAnimation(WinningCameraAnimation);
    RealTimeTalkManager::Request(victoryTalk);
    ShowEffect(EffectID::BattleWin, 350);
    VictoryStage::LineUp(party);
    if (!IsFast()) co_await Seconds(poseSeconds);

    co_await ShowSpoils(result);
    // A stage that can't be created is left out and the results go on with the next one. The same
    // holds for the stages in ShowSpoils.
    if (const auto levels = co_await MakeStage<UILevelUpWindow>(ResourceID::BattleResultLevelUp)) {
        levels->Init(result.resultCharacters);
        co_await AwaitStage(levels);
    }
    DeleteStages();
    // A code of 0 means that no monster wants to join.
    if (result.dropmonster.code != 0) {
        DeleteEffectObject();
        co_await RunJoinStage(result.dropmonster, party);
        // RunJoinStage can return early at several points. Removing the monster here, by its fixed
        // id, covers all of them.
        if (const auto& battle = BattleManager::GetInstance()) battle->RequestDestoryCharacter(joinMonsterObjectId);
    }

    DeleteEffectObject();
    if (const auto& field = FieldScene::GetInstance(); field && field->HasLimitTime && field->IsOverLimitTime()) {
        FieldScene::ResponseLeaveAreaLimitedTime();
        co_await Until([] { return false; }); // the server moves the player away, which destroys this window
    }
}

Routine UIBattleWinWindow::ShowSpoils(DataResultWin result)
{
    using enum UIOverflowPopup::Type;
    UIUtility::SetActive(backWindow, true);
    backWindow->transform.SetLocalScale(folded);
    co_await Seconds(0.5f);
    UIUtility::SetActive(banner, false);
    TweenScale::Begin(*backWindow, backWindowOpenSpeed, Vec3(1));
    co_await Seconds(backWindowOpenSpeed);

    const auto& over = result.overItems;
    const bool isGoldOver =
        std::ranges::any_of(over, [](const auto& item) { return DataUtility::IsGold(item.itemcode); });
    // If only gold overflowed, the list has one entry and the popup speaks of gold; gold and one
    // more item make two entries, and it speaks of both. Without gold the popup waits until the
    // treasure is shown below.
    if (isGoldOver)
        UIOverflowPopup::CreateOverflowPopup(
            *guiFrontRoot, over.size() == 1 ? ITEM_GET_BATTLE_RESULT_GOLD : ITEM_GET_BATTLE_RESULT_BOTH);
    // The stage receives a pointer to this object. It stays valid because it lives in the
    // routine's frame, which lasts until after DeleteStages below.
    const BattleSpoils spoils{result.gotGolds, result.gotExps, result.gotItems, result.gotPartyBonusItems, over};
    if (const auto experience =
            co_await MakeStage<UIExpTreasureGetStageWindow>(ResourceID::BattleResultExpTreasureGetStage)) {
        experience->Init(&spoils);
        co_await AwaitStage(experience);
    }
    UIUtility::SetActive(inspirationNotification, false);

    if (!result.gotItems.empty()) {
        if (!isGoldOver && !over.empty())
            UIOverflowPopup::CreateOverflowPopup(*guiFrontRoot, ITEM_GET_BATTLE_RESULT_ITEM);
        RealTimeTalkManager::Request(treasureTalk);
        // The chest shows what was kept and what didn't fit: 3 items and 2 overflowing ones give a
        // list of 5. The overflow is also passed separately.
        auto items = result.gotItems;
        items.insert(items.end(), over.begin(), over.end());
        if (const auto treasure =
                co_await MakeStage<UITreasureOpenStageWindow>(ResourceID::BattleResultTreasureOpenStage)) {
            treasure->Init(items, result.gotPartyBonusItems, over);
            co_await AwaitStage(treasure, [treasure] { return treasure->IsFadeInEnd(); });
        }
    }
    DeleteStages();
    TweenScale::Begin(*backWindow, backWindowOpenSpeed, folded);
    co_await Seconds(0.3f);
}

// The object is recorded before its component is looked up, so DeleteStages removes it even if the
// template has no T and the caller gets none.
template <class T> RoutineOf<Ref<T>> UIBattleWinWindow::MakeStage(ResourceID id)
{
    Answer<std::shared_ptr<const ObjectTemplate>> loaded;
    ResourcesManager::GetInstance().DataLoad(id, loaded.Callback());
    SceneObject* made = UIUtility::Instantiate(guiFrontRoot, Template<SceneObject>(co_await loaded));
    if (!made) co_return nullptr;
    stages.emplace_back(made);
    co_return made->Get<T>();
}
Routine UIBattleWinWindow::AwaitStage(Ref<ResultStage> stage, std::function<bool()> isReady)
{
    co_await Until([=] { return !stage || !stage->IsMove() || isReady(); });
    // Whoever taps through the results means each tap, however quick.
    if (stage) TouchInput::Get().ForgetLastTap(&stage->object);
    // The timer advances only in the automatic mode; switching that off pauses it without a reset.
    // A `continue` still passes through the co_await in the loop's head, so the loop yields on
    // each round. After a tap the timer starts over, since a stage may need several: with a limit
    // of 2 seconds, taps come about 2 seconds apart until the stage is done.
    for (float autoWaitTimer = 0; stage && stage->IsMove(); co_await NextFrame()) {
        if (!IsAutomatic()) continue;
        autoWaitTimer += object.GetScene().time.delta;
        const float limit = IsFast() ? float(GameSettingsHelper::BattleResultAutoSkipHighSpeedTime)
                                     : float(GameSettingsHelper::BattleResultAutoSkipTime);
        if (autoWaitTimer < limit) continue;
        autoWaitTimer = 0;
        stage->OnConfTap();
    }
}
void UIBattleWinWindow::DeleteStages() { UIUtility::DeleteObjects(stages); }

// Shows the defeated monster, lets the player or the autopilot answer, and returns when the join
// window is hidden. The model is created before the flight starts, so that it is in place when the
// camera arrives.
Routine UIBattleWinWindow::RunJoinStage(characterinformation_struct monster, VictoryStage::Party party)
{
    const Ref<BattleObjectData> model =
        CreateCharacterModel(monster.code, MonsterJoinCameraAnimation && VictoryStage::CameraAnimation(), party);
    const auto& autopilot = AutopilotManager::GetInstance();
    const bool isAutopilot = autopilot && autopilot->IsAutopilotModeBattle();
    const int rarity = OrEmpty(CharacterTableHelper::GetCharacterData(monster.code)).rarity;
    // The setting is the highest rarity that the autopilot leaves behind: at 3, a monster of
    // rarity 3 is passed over without a question and one of rarity 4 is shown.
    if (isAutopilot && Config::GetGameConfig().AutopilotTargetBeastRarity >= rarity) co_return;

    VictoryStage::PlayCameraAnimation(MonsterJoinCameraAnimation);
    // The player is looked up again on each check, because the camera can disappear during the
    // wait. That ends the wait too.
    co_await Until([] { return !VictoryStage::CameraAnimation() || !VictoryStage::CameraAnimation()->Playing(); });
    if (model && model->StateCtrl) model->StateCtrl->ForceChangeState(OBJECT_STATE::RESURRECTION);
    // The heroes would otherwise stand in the picture of the monster.
    for (const auto& hero : party) VictoryStage::MoveOutOfView(hero);

    const auto window = co_await MakeStage<UIBattleResultMonsterJoinWindow>(ResourceID::BattleResultMonsterJoin);
    if (!window) co_return;
    window->SetUp(monster);
    co_await AwaitJoinAnswer(window, isAutopilot);

    // Read only after the answer, so that an automatic mode switched on meanwhile counts.
    const bool goesOnByItself = isAutopilot || IsAutomatic();
    if (window->IsJoined()) {
        VictoryStage::MoveOutOfView(model);
        window->object.SetActive(false);
        co_await PresentNewMonster(monster.code, goesOnByItself);
    } else if (goesOnByItself) {
        Delay(*window, autoWaitLimitTime, [window] { window->object.SetActive(false); });
    }
    // After a yes the window was already hidden above, so this passes at once. After a no it waits
    // for the delayed hiding or, without an automatic mode, for the window to be closed otherwise.
    co_await Until([window] { return !window || !window->object.Active(); });
    DeleteStages();
}
// The confirmation appears after 3 seconds, and the autopilot answers 3 seconds later, with yes
// only if there is room for the monster. The automatic mode alone doesn't answer here: whether a
// monster joins is left to the player.
Routine UIBattleWinWindow::AwaitJoinAnswer(Ref<UIBattleResultMonsterJoinWindow> window, bool isAutopilot)
{
    co_await Seconds(autoWaitLimitTime);
    window->ShowConfirm();
    if (isAutopilot) window->AnswerAfter(autoWaitLimitTime, !ItemInventoryModel::Get().IsMonsterInventoryFull());
    co_await Until([window] { return !window->IsMove(); });
}

} // namespace yondel
