/*
 * Counts down to server times on the screen and announces when the stay in an area is over.
 * FieldCountdown takes a limit in Show, updates its timer while it is showing and hands the
 * seconds left to the subclass's Write. The subclasses choose the limit in OnAppear, listen for
 * later changes and may hide themselves from Write. The timeout window works apart from them: it
 * holds a share of an answer that goes to the server when the last share is released.
 */
#include "menus/field_menu/area_timers.h"

#include "core/object_helpers.h"
#include "field/field_scene.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void FieldCountdown::Show(std::uint64_t limitTime)
{
    isShowing = true;
    UIUtility::SetActive(container, true);
    countdown.Init([this](TimeSpan left) {
        // Rounds down to whole seconds: 1999 ms gives 1. The clamp must come before the cast,
        // which would turn a negative rest into a huge number.
        Write(static_cast<std::uint64_t>(std::max<std::int64_t>(left.milliseconds, 0)) / 1000);
    });
    countdown.Set(GameTime(limitTime));
}

void FieldCountdown::Hide()
{
    isShowing = false;
    UIUtility::SetActive(container, false);
}

void FieldCountdown::OnUpdate()
{
    if (isShowing) countdown.Update();
}

void UIAreaRemainTime::OnAppear()
{
    isInstanceDungeon = false;
    const auto& scene = FieldScene::GetInstance();
    if (!scene) return Hide();
    const auto show = [this](std::uint64_t limit) {
        const auto& field = FieldScene::GetInstance();
        // A limit set on the scene takes precedence over the one the event brings.
        Show(field && field->HasLimitTime ? field->LimitTime : limit);
    };
    InstanceDungeonModel& dungeon = InstanceDungeonModel::Get();
    Hear(dungeon.OnUpdateInstanceDungeonLastTime, show);
    Hear(scene->UpdateLimitTime, [show](std::uint64_t limit, std::uint64_t) { show(limit); });

    // The first source with a limit wins: the scene, then the dungeon, then the enigma season.
    // Without any of them the timer is hidden.
    if (scene->HasLimitTime) return Show(scene->LimitTime);
    isInstanceDungeon = dungeon.CurrentLimitTime() != 0;
    if (isInstanceDungeon) return Show(dungeon.CurrentLimitTime());
    const auto seasonEnd =
        EnigmaModel::Get().IsNowEnigmaMode() ? EnigmaModel::Get().EnigmaSeasonEndTime() : std::nullopt;
    if (seasonEnd)
        Show(*seasonEnd);
    else
        Hide();
}

void UIAreaRemainTime::Write(std::uint64_t seconds)
{
    // Exactly 3600 seconds still counts as 60 minutes and 0 seconds; 3661 becomes 1 hour, 1 minute
    // and 1 second.
    if (seconds > 3600)
        SetTextKey(
            remainTimeLabel, "DIC_CMN_TIME_REMAIN_FORMAT_HOURS", seconds / 3600, seconds / 60 % 60, seconds % 60);
    else
        SetTextKey(remainTimeLabel, "DIC_CMN_TIME_REMAIN_FORMAT", seconds / 60, seconds % 60);
    if (!isInstanceDungeon) return;
    if (seconds == 0) return Hide();
    countdown.RecvTime = GameTime(InstanceDungeonModel::Get().CurrentLimitTime());
}

void UIInstanceDungeonRespawnTimer::OnAppear()
{
    InstanceDungeonModel& dungeon = InstanceDungeonModel::Get();
    Hear<&UIInstanceDungeonRespawnTimer::OnRespawnTime>(dungeon.OnUpdateInstanceDungeonRespawnTime);
    // The event reports only later changes, so a wait that is already running is fetched here.
    OnRespawnTime(dungeon.IsNowInstanceDungeon() ? dungeon.CurrentRespawnTime() : 0);
}

void UIInstanceDungeonRespawnTimer::OnRespawnTime(std::uint64_t time)
{
    hasCounted = false;
    if (time != 0)
        Show(time);
    else
        Hide();
}

void UIInstanceDungeonRespawnTimer::Write(std::uint64_t seconds)
{
    UIUtility::SetLabelText(remainTimeLabel, TextOf("DIC_INSTANCE_DUNGEON_RESPAWN_TIMER") +
                                                 TextOf("DIC_CMN_TIME_REMAIN_FORMAT", seconds / 60, seconds % 60));
    // Hides at 0 only after a higher number has been written for this respawn time: 2, 1, 0 hides
    // at the end, while a 0 that comes first leaves the timer visible.
    if (seconds == 0 && hasCounted) Hide();
    hasCounted = hasCounted || seconds != 0;
}

void UIAreaTimeoutMessageWindow::OpenAreaTimeoutMessageWindow()
{
    WindowManager::Close(WindowIndex::Drama);
    // The server waits for this answer, so it is sent even if the window can't open.
    static std::weak_ptr<void> owed;
    std::shared_ptr<void> answer = owed.lock();
    // A call made while an answer is still owed shares it, so the server gets one answer for both.
    // The address only serves as a value to hold; the work is done by the deleter, which sends the
    // answer when the last holder lets go.
    if (!answer) answer = std::shared_ptr<void>(&owed, [](void*) { FieldScene::ResponseLeaveAreaLimitedTime(); });
    owed = answer;
    WindowManager::CreateAndOpen<UIAreaTimeoutMessageWindow>([answer](UIAreaTimeoutMessageWindow& window) {
        if (!FieldScene::GetInstance()) return window.Close();
        window.SetUp(OrEmpty(FieldScene::GetCurrentBlockData()).blockName, answer);
    });
}

void UIAreaTimeoutMessageWindow::SetUp(std::string_view areaName, std::shared_ptr<void> answer)
{
    SetTextKey(messageLabel, "DIC_FIELD_AREA_TIMEOUT_MESSAGE_FORMAT1", areaName);
    owedAnswer = std::move(answer);
    Delay(*this, waitToCloseSecond, [this] {
        // The window may already be closing when the delay ends.
        if (!isDuringCloseAnimation()) Close();
    });
}

// Gives up the window's share, which sends the answer if no one else holds it.
void UIAreaTimeoutMessageWindow::OnDisappear() { owedAnswer.reset(); }

} // namespace yondel
