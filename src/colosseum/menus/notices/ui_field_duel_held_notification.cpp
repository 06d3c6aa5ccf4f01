/*
 * Decides when the field invites the player to duel, and runs the invitation's dialog. The
 * reserved opening times lie in ColosseumModel, so they outlive a single field menu. OnUpdate
 * polls them every two seconds and queues the dialog in UINotificationManager, which gets Play and
 * Stop as its callbacks. Play keeps the `finish` function it is given until Close calls it.
 */
#include "colosseum/menus/notices/ui_field_duel_held_notification.h"

#include "colosseum/colosseum_model.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "menus/notices/notification_manager.h"
#include "modes/arena/arena_model.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "social/feed/ui_active_feed_list.h"
#include "story/event_scene_manager.h"
#include "ui/widgets.h"

#include "engine/ui/touch.h"

namespace yondel {

namespace {

bool IsBusyElsewhere()
{
    return InstanceDungeonModel::Get().IsNowInstanceDungeon() || WarModel::Get().IsNowWarMode() ||
           EnigmaModel::Get().IsNowEnigmaMode() || ArenaModel::Get().ReopenArenaOpponentWnd ||
           EventSceneManager::IsEvent();
}

bool IsOpen(enum_colosseum_type::type duel) { return DuelHours::At(GameTime::DateTimeNow(), duel).isOpen; }

/// One second is added because `seconds` was rounded down. Otherwise the duels wouldn't be open yet at this time.
DateTime After(int seconds) { return GameTime::DateTimeNow() + TimeSpan{(std::int64_t{seconds} + 1) * 1000}; }

// Removes all times that have been reached and tells whether there were any. Several reservations
// that fall due together therefore cause one announcement.
bool TakeDue(std::vector<DateTime>& times)
{
    return std::erase_if(times, [now = GameTime::DateTimeNow()](DateTime time) { return time <= now; }) > 0;
}

} // namespace

UIFieldDuelHeldNotification::UIFieldDuelHeldNotification() = default;

void UIFieldDuelHeldNotification::ReserveDuelTime(int totalSecond)
{
    ColosseumModel::Get().reservedDuelTimes.push_back(After(totalSecond));
}
void UIFieldDuelHeldNotification::ReserveFeedDuelTime(int totalSecond)
{
    ColosseumModel::Get().reservedFeedTimes.push_back(After(totalSecond));
}

void UIFieldDuelHeldNotification::OnUpdate()
{
    constexpr float UPDATE_INTERVAL = 2;
    // Returning before TakeDue leaves the due times in the model while the player is busy, so the
    // invitation is delayed rather than lost.
    if (!ServerClock::GetInstance().HasInitialized() || IsBusyElsewhere()) return;
    // The timer starts at 0, so the first frame that gets this far checks at once.
    if ((updateTimer -= Scene::Current().time.delta) > 0) return;
    updateTimer = UPDATE_INTERVAL;
    ColosseumModel& model = ColosseumModel::Get();
    // A new field menu is made after each battle, but the player is invited only once for each opening.
    const bool isFirst = std::exchange(isNotInitialize, false) && !model.hasAnnouncedDuel;
    // This uses up the due times even if the setting below then suppresses the invitation.
    const bool hasOpened = TakeDue(model.reservedDuelTimes);
    // Event duels count only when a reserved time has just come. A player who enters the field
    // while nothing but event duels are open isn't invited.
    const bool isOpen = IsOpen(enum_colosseum_type::duel) || (hasOpened && IsOpen(enum_colosseum_type::duel_event));
    if ((isFirst || hasOpened) && isOpen && !Config::GetGameConfig().IsDuelStartOnece &&
        ColosseumModel::IsDuelAvailable())
        Announce();
    // TakeDue stands first so that due times are removed even when there is no feed list to
    // update.
    if (TakeDue(model.reservedFeedTimes) && UIActiveFeedList::Current())
        UIActiveFeedList::Current()->UpdateAllFeedInfo();
}

void UIFieldDuelHeldNotification::Announce()
{
    using Notice = UIFieldDuelHeldNotification;
    // Set when the dialog is queued, not when it is shown, so a field menu made in between doesn't
    // invite again just because it is new.
    ColosseumModel::Get().hasAnnouncedDuel = true;
    UINotificationManager::Enqueue<&Notice::Play, &Notice::Stop>(
        UINotificationManager::NotificationType::DuelHeld, Ref(this));
}

void UIFieldDuelHeldNotification::Play(std::function<void()> finish)
{
    renderRootObj->SetActive(true);
    TouchInput::Get().IgnoreQuickTapsUnlessRequested(*renderRootObj);
    onFinish = std::move(finish);
}

void UIFieldDuelHeldNotification::Stop()
{
    // The toggle can only switch the invitations off: if it isn't ticked, the setting keeps its
    // value.
    if (neverAgainToggle->Value()) Config::GetGameConfig().IsDuelStartOnece = true;
    renderRootObj->SetActive(false);
    onFinish = nullptr;
}

void UIFieldDuelHeldNotification::Close()
{
    // Stop clears onFinish, so the callback must be moved out first. It is called last, when the
    // dialog is already hidden.
    const auto finish = std::move(onFinish);
    Stop();
    SafeInvoke(finish);
}

void UIFieldDuelHeldNotification::OnClickBtnYes()
{
    Close();
    FieldManager::ForceSelfMoveStop(false);
    // Regular duels take precedence when both kinds are open.
    UIColosseumMenu::Show(IsOpen(enum_colosseum_type::duel) ? ColosseumMenuType::Duel : ColosseumMenuType::DuelEvent);
}

} // namespace yondel
