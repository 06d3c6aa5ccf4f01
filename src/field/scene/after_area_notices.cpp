/*
 * Leads the player through what is due on arrival in an area, one notice after another. Play
 * awaits the day's bonuses and news, then the sharing of a replay, and then opens at most one
 * window, for an urgent warning or for the menu that the player came from. Its result goes to
 * OfferWhatIsNew, which chooses the closing question. Marks in the models and the config keep
 * notices from being repeated, so the moment at which each mark is set or cleared matters.
 */
#include "field/scene/after_area_notices.h"

#include "battle/battle_manager.h"
#include "boot/game_main_object.h"
#include "boot/login_product_director.h"
#include "characters/character_inventory_info.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/replays/colosseum_replay_share_utility.h"
#include "core/guarded.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "core/settings/game_config.h"
#include "field/effects/effect_id.h"
#include "field/effects/ui_effects.h"
#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/announcements/daily_announce_model.h"
#include "menus/announcements/login_bonus_model.h"
#include "menus/announcements/news.h"
#include "menus/notices/field_notification_model.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "modes/arena/arena_model.h"
#include "modes/buffs/daily_buff_model.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "modes/tower/tower_manager.h"
#include "modes/war_models.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/social.h"
#include "shop/lottery/lottery_model.h"
#include "shop/shop_model.h"
#include "social/feed/feed_model.h"
#include "social/friends/ui_support_window.h"
#include "social/guild/guild_model.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/if_open.h"
#include "ui/window/window_routines.h"

namespace yondel {

using AfterAreaNotices::ExcuteDailyLoginProcess;

namespace {

std::string Text(std::string_view key) { return StringTableHelper::Get(key); }

// Has no end of its own, so the caller must stop it. The wait for the next frame is in the loop's
// header, where each `continue` passes through it too.
Routine StepWhileWalking(std::function<void()> stepNextProcess)
{
    for (float walked = 0;; co_await NextFrame()) {
        const auto& autopilot = AutopilotManager::GetInstance();
        if (!(autopilot && autopilot->IsAutopilotActive()) && !AutoMoveModel::Get().IsAutoMoving()) continue;
        // Time is added up over separate walks, because standing still doesn't reset it: with a
        // limit of 3 seconds, walks of 2 and 1 seconds cause a step.
        walked += Scene::Current().time.delta;
        if (walked < GameSettingsHelper::LoginProcessAutoSteppingTime) continue;
        walked = 0;
        stepNextProcess();
    }
}

// Ties a routine to the model whose windows it opens, so that automatic steps go to that same
// model.
template <class M> Routine Daily(Routine routine)
{
    return ExcuteDailyLoginProcess([] { M::Get().StepNextProcess(); }, std::move(routine));
}

News<A2C_response_support_history> help; // from friends and the guild, since the last login

Routine WaitSupportNotification()
{
    // The exchange sets the mark at once, so that later areas don't ask again but look at the
    // answer to the first request.
    if (!std::exchange(UserInfoModel::Get().SupportNotified, true)) {
        help = {}; // the last account's
        help.Ask(AnswerTo<A2C_response_support_history>(C2A_request_support_history{}));
    }
    const auto reply = co_await help.Unseen();
    if (!reply || reply->history_data.empty()) co_return;
    const auto window = co_await MakeWindow<UISupportResultWindow>(WindowIndex::SupportResultWindow);
    if (!window) co_return;
    window->Open();
    window->SetUp(reply->history_data);
    // Reached only once the window has been filled. If it couldn't be made, the news remains
    // unseen for another area.
    help.MarkSeen();
    co_await WaitForClose(window);
}

// Plays the effect for a new season before the one for a new round, and returns whether either was
// played.
RoutineOf<bool> WaitWarNotification()
{
    bool hasPlayed = false;
    for (const auto& [type, effect] : {std::pair{enum_feed_type::info_war_start, EffectID::WarSeasonStart},
             std::pair{enum_feed_type::info_war_round_start, EffectID::WarRoundStart}}) {
        const auto feed = FeedModel::GetInstance().GetFeedInfo(type);
        if (!feed) continue;
        hasPlayed = true;
        co_await UIOneShotFullScreenEffectWindow::PlayAndWait(effect, true);
        // The entry is deleted after its effect, so an effect that is cut short doesn't use it up.
        FeedModel::GetInstance().SendSelectFeed(feed->FeedId, enum_feed_status::deleted);
    }
    co_return hasPlayed;
}

// Plays the effect of each raid that is pending. While the flag for a new story is set, the
// pending effects are dropped instead: their status goes from 1 to 0 rather than to 2.
Routine WaitRaidNotification()
{
    constexpr int none = 0, pending = 1, shown = 2;
    const bool isNewStory =
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetFlag(UserFlagKey::IndexSinarioNewStoryStarted);
    for (const auto& [status, effect] : {std::pair{&GameConfig::SpecialRaidEffectStatus, EffectID::SpecialRaidStart},
             std::pair{&GameConfig::EventRaidEffectStatus, EffectID::EventRaidStart}}) {
        if (Config::GetGameConfig().*status != pending) continue;
        // Written before the effect is awaited, so that an interrupted effect isn't played again.
        Config::GetGameConfig().*status = isNewStory ? none : shown;
        if (!isNewStory) co_await UIOneShotFullScreenEffectWindow::PlayAndWait(effect, true);
    }
}

// Each part is awaited before the next begins, so their windows don't cover each other. The first
// three and the announcements can be stepped through while walking; the support, war and raid
// notices run without that.
RoutineOf<bool> PlayNewsOfTheDay()
{
    using Announce = DailyAnnounceModel;
    co_await Daily<LoginBonusModel>(LoginBonusModel::Get().GetLoginBonus());
    co_await Daily<LotteryModel>(LotteryModel::Get().DrawDailyLottery());
    co_await Daily<Announce>(Announce::Get().ShowDailyAnnounceRoutine(GameTime::Now().time));
    co_await WaitSupportNotification();
    const bool toldOfWar = co_await WaitWarNotification();
    co_await WaitRaidNotification();
    co_await Daily<Announce>(Announce::Get().AnnounceFlagGacha());
    // The lottery window may be open by now, and the shop's announcement would then come on top of
    // it.
    if (!WindowManager::IsActiveWindow(WindowIndex::LotteryWindow))
        co_await Daily<Announce>(Announce::Get().AnnounceFlagShop());
    co_return toldOfWar;
}

/// Shares the replay of the colosseum battle that has just ended, if the player has asked for it.
void ShareReplayData()
{
    const auto& colosseum = ColosseumManager::GetInstance();
    // Takes the start time and leaves 0, which stands for no request. A battle is therefore shared
    // once at most, even if it isn't found in the history below.
    const std::uint64_t started = colosseum ? std::exchange(colosseum->IDAndFlag.KeepColosseumStartDate, 0) : 0;
    if (started == 0) return;
    const auto& history = ColosseumModel::Get().colosseumHistoryList;
    // The manager keeps just the start time, so the history is needed to get the battle's id.
    const auto battle = std::ranges::find(history, started, [](const auto& one) { return one.starttime; });
    if (battle == history.end()) return;
    constexpr float delay = 1.5f;
    ColosseumReplayShareUtility::ShareStart(
        battle->id, ColosseumManager::GetReplayFileName(started, UserInfoModel::Get().AccountId), delay);
}

void LotteryNewLineupNotification()
{
    // The mark is set before the tutorial is checked, so a player without that tutorial flag isn't
    // told in the next area either, as long as the mark stays.
    if (std::exchange(UserInfoModel::Get().LotteryNewLineUpNotified, true)) return;
    if (UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetBitValue(UserFlagKey::IndexTutorialNewGacha) <= 0)
        return;
    const std::string text = Text("DIC_MENU_NOTIFICATION_LOTTERY_NEW_LINEUP");
    // Removes an equal notice first, so that the list doesn't show the same text twice.
    FieldNotificationModel::Get().RemoveNotificationByText(text);
    FieldNotificationModel::Get().Add(text);
}

// Returns true if it has opened the window. A full inventory isn't enough for that: the config
// must ask for the popup as well.
bool CheckInventoryStatus()
{
    if (!ItemInventoryModel::Get().IsMonsterInventoryFull() ||
        !Config::GetGameConfig().NeedDisplayMonsterInventoryFullPopup)
        return false;
    FieldManager::ForceSelfMoveStop(false);
    WindowManager::CreateAndOpen(WindowIndex::MonsterInventoryFullWindow);
    return true;
}

void SetStaminaEmptyTutorial()
{
    if (IfOpen(WindowIndex::TutorialStaminaEmpty)) return;
    WindowManager::PerformedToCreateAndWindow<UITutorialControl>(
        [](UITutorialControl& window) {
            // AutomaticallyOpenWindow skips the inventory check when the stamina dialog comes up,
            // so it is made up for here, after the tutorial.
            window.RequestTutorialType(TutorialType::StaminaEmpty, [] { CheckInventoryStatus(); });
        },
        WindowIndex::TutorialControl);
}

// Offers the stamina tutorial and returns true if a character has no stamina left. It stays silent
// in instance dungeons, in the enigma mode and once the tutorial is done.
bool CheckStaminaEmpty()
{
    if (!TutorialManager::GetInstance() || InstanceDungeonModel::Get().IsNowInstanceDungeon() ||
        EnigmaModel::Get().IsNowEnigmaMode() || TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialStaminaEmpty))
        return false;
    // One exhausted character is enough: the function returns at the first, so several don't open
    // several dialogs.
    for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic()) {
        if (character->Stamina.Now() != 0) continue;
        FieldManager::ForceSelfMoveStop(false);
        // The advice after a defeat gets the message of its own close button, which makes room for
        // the dialog.
        if (WindowBase* advice = IfOpen(WindowIndex::InformationFromBattleDefeat)) advice->object.Send("OnClickClose");
        CommonDialogManager::Open_TwoEditedText(Text("DIC_TUTORIAL_STAMINA_EMPTY_MESSAGE"),
            Text("DIC_TUTORIAL_STAMINA_EMPTY_YES_BUTTON"), Text("DIC_CMN_NO"), &SetStaminaEmptyTutorial);
        return true;
    }
    return false;
}

/// Clears the marks that reopen a menu after a battle: they are only for the first return to the area.
void ForgetWaysBack()
{
    if (const auto& battle = BattleManager::GetInstance()) battle->InitTowerBattleFlag();
    if (const auto& colosseum = ColosseumManager::GetInstance()) colosseum->ForgetMenu();
    ArenaModel::Get().ReopenArenaOpponentWnd = false;
}

void AutomaticallyOpenWindow()
{
    GuildModel::Get().SetItemRequestNotification();
    // The order is a priority: if the stamina dialog opens, the inventory isn't checked. Either
    // one takes the place of the menus below, whose marks must then be cleared, or the menu would
    // reopen in a later area.
    if (CheckStaminaEmpty() || CheckInventoryStatus()) {
        FieldManager::GetInstance()->ShowInformationWindow(); // depends on the marks that are cleared next
        return ForgetWaysBack();
    }
    const auto& colosseum = ColosseumManager::GetInstance();
    // The ways back exclude each other; a tower comes before the colosseum, and that before the
    // arena.
    if (BattleManager::IsTowerBattle()) {
        if (const auto& tower = TowerManager::GetInstance()) tower->OpenMenuOfCurrentTower();
    } else if (colosseum && colosseum->NeedsToReturnMenu()) {
        colosseum->ReopenColosseumMenu();
    } else if (ArenaModel::Get().ReopenArenaOpponentWnd) {
        ArenaModel::Get().ReOpenArenaMenu();
    }
}

void OfferNewOptions()
{
    using Key = UserFlagKey;
    if (UserFlagModel::GetCategory(Key::CategoryTutorial).GetValue(Key::IndexTutorialMulti) != 0 ||
        UserFlagModel::GetCategory(Key::CategoryClientSetting).GetFlag(Key::IndexClientSettingSawNewFuncNotification))
        return;
    // Runs on either answer, after the setup window has been opened or on the refusal. Merely
    // showing the dialog doesn't count as seen.
    const auto seen = [] {
        UserFlagModel::GetInstance().Set(Key::CategoryClientSetting, Key::IndexClientSettingSawNewFuncNotification, 1);
    };
    const auto show = [seen] {
        WindowManager::CreateAndOpen(WindowIndex::GraphicsSetupWindow);
        seen();
    };
    CommonDialogManager::Open_TwoEditedText(Text("DIC_OPTION_NOTIFY_NEW_FUCTION_RELEASE"),
        Text("DIC_OPTION_NOTIFY_DIALOG_OPEN_SETTING"), Text("DIC_OPTION_NOTIFY_DIALOG_CLOSE"), show, seen);
}

} // namespace

Routine AfterAreaNotices::ExcuteDailyLoginProcess(std::function<void()> stepNextProcess, Routine routine)
{
    // Stepping runs beside the awaited routine, as a routine of the field scene, and so it
    // wouldn't end along with this one.
    Running stepping = FieldScene::GetInstance()->StartRoutine(StepWhileWalking(std::move(stepNextProcess)));
    // Stops the stepping also if this routine is destroyed halfway. Otherwise the loop would go on
    // closing windows for as long as the scene ran it.
    const ScopeExit endsStepping([&stepping] { stepping.Stop(); });
    co_await Guarded("news of the day", std::move(routine));
}

Routine AfterAreaNotices::PlayLoginProduct()
{
    const Ref<SceneObject> stage = &Scene::Current().Create("LoginProduct");
    // Removes the stage when the play is over and also when this routine is dropped early. The
    // reference is checked because the object may be gone by then, for instance with its scene.
    const ScopeExit destroysStage([stage] {
        if (stage) stage->GetScene().Destroy(stage.Get());
    });
    // Turns the director's callback into something that can be awaited; the routine continues when
    // the callback reports the end.
    Answer<bool> played;
    stage->Add<LoginProductDirector>().Play([tell = played.Callback()] { tell(true); });
    co_await played;
}

RoutineOf<bool> AfterAreaNotices::Play()
{
    co_await WaitUIProcessController::WaitForNextProcessStart();
    // Shows no news in areas that the player will leave again soon, such as dungeons.
    const auto area = FieldScene::GetCurrentAreaData();
    // In an area with a leave code the right side isn't run at all. The result is then false, and
    // the marks of the news stay untouched for a later area.
    const bool toldOfWar = area && area->leaveAreaCode == 0 && co_await PlayNewsOfTheDay();
    co_await DailyBuffModel::Get().UpdateDailyBuffDataProcessor();
    ShareReplayData();
    // The windows that follow have to wait until the sharing is over.
    co_await Until(&ColosseumReplayShareUtility::IsEndedShare);
    LotteryNewLineupNotification();
    AutomaticallyOpenWindow();
    ShopModel::Get().RequestIsOpenedListingShop();
    co_return toldOfWar;
}

void AfterAreaNotices::OfferWhatIsNew(bool toldOfWar)
{
    // Doesn't ask while another question or one of these windows is open.
    if (CommonDialogManager::IsCommonDialogOpened() || WindowManager::IsActiveWindow(WindowIndex::Drama) ||
        WindowManager::IsActiveWindow(WindowIndex::CharacterWindow))
        return;
    // The war is offered only if its start was just announced and the player isn't in it already.
    // In all other cases the question is about the new options.
    if (!toldOfWar || WarModel::Get().IsNowWarMode()) return OfferNewOptions();
    CommonDialogManager::Open_OkCancel(Text("DIC_WAR_UI_OPEN_DIALOG"), [] {
        FieldManager::ForceSelfMoveStop(false);
        WarModel::Get().RequestWarMenuOpen();
    });
}

} // namespace yondel
