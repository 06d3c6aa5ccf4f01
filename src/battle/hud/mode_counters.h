#pragma once
#include "core/ui_utility.h"
#include "protocol/raids_forward.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// Shows minutes and seconds. Hidden until the battle turns out to have such a timer.
class BattleTimer : public UIView {
protected:
    static constexpr float TIMER_INTERVAL = 0.2f;
    void OnAppear() override { UIUtility::SetActive(timerContainer, false); }
    void OnDisappear() override { Stop(); }
    /// Updates the timer at once, and then regularly.
    void Run();
    void Stop() { ticking.Stop(); }
    virtual void Tick() = 0;
    void Write(std::string_view formatKey, std::uint64_t seconds);

    Field<Ref<SceneObject>> timerContainer{"timerContainer"};

private:
    Routine Ticking();

    Field<Ref<UILabel>> timerLabel{"timerLabel"};
    Running ticking;
};

class UIBattleDailyBossTimer final : public BattleTimer {
    void OnAppear() override;
    void Tick() override;
};

/// Shows the time that remains, during the last three minutes of a battle with a time limit.
class UIBattleLimitTime final : public BattleTimer {
    static constexpr std::uint64_t TIMER_VISIBLE_SECONDS = 180;
    void OnAppear() override;
    void TimerStart(std::uint64_t limit);
    void Tick() override;

    std::uint64_t limitTime = 0;
};

class UIBattleTowerElapsedTime final : public BattleTimer {
    void OnAppear() override;
    void TimerStart(std::uint64_t start);
    void TimerStop();
    void Tick() override;

    std::optional<std::uint64_t> startTime;
};

/// The points of a daily boss battle or of a raid.
class UIBattleScoreCounter final : public UIView {
    void OnAppear() override;
    void OnDisappear() override { counting.Stop(); }
    Routine Count();

    Field<Ref<SceneObject>> scoreContainer{"scoreContainer"};
    Field<Ref<UILabel>> scoreLabel{"scoreLabel"};
    Field<Ref<TweenScale>> scoreCountUpTween{"scoreCountUpTween"};
    Running counting;
};

/// Shows who has struck the last blow in a raid, one message after the other.
class UIBattleRaidNotification final : public UIView {
    void OnAppear() override;
    void OnUpdate() override;
    void OnRaidAnotherNotification(const A2C_raid_battle_award_notify& message);
    void ShowNotification(const raid_battle_award_struct& award);

    Field<bool> isAnotherPlayer{"isAnotherPlayer"};
    Field<Ref<UILabel>> honorNameLabel{"honorNameLabel"}, playerNameLabel{"playerNameLabel"};
    Field<std::vector<Ref<SceneObject>>> icons{"icons"}; // for the last blow against a monster, a part and the core
    Field<Ref<AnimationPlayer>> banner{"banner"};
    std::deque<raid_battle_award_struct> raidInfoList;
};

} // namespace yondel
