#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class RankClassView;

/// While the battle server looks for an opponent: says what is going on, and counts down to giving up.
class MatchingCountdownWindow : public WindowBase {
public:
    MatchingCountdownWindow(); // where the classes of its widgets are known
    void StartMatchingTimer() { isPlayingMatchingTimer = true; }
    void StopMatchingTimer() { isPlayingMatchingTimer = false; }
    void SetMatchingTime(std::uint32_t seconds) { matchingTime = static_cast<float>(seconds); }
    /// With one to three dots after it, until another message comes.
    void PlayLoopAnim(std::string message);
    /// Ends when it has been seen for a moment.
    Routine PlayOneShot(std::string message);
    virtual void FinalizeUI() { loopMessage.reset(); }

protected:
    void Reset();
    static void RequestCancel();

    Field<Ref<UILabel>> matchingTimeLabel{"matchingTimeLabel"};

private:
    void OnUpdate() override;
    void ShowDots();
    void CountDown(float seconds);

    Field<Ref<UILabel>> matchingMessageLabel{"matchingMessageLabel"};
    Field<float> oneShotDisplaySeconds{"oneShotDisplaySeconds", 0.5f};

    bool isPlayingMatchingTimer = false;
    float matchingTime = 0, requestCountTime = 0, loopTime = 0;
    std::optional<std::string> loopMessage;
};

class UIColosseumMatchingWindow final : public MatchingCountdownWindow {
public:
    UIColosseumMatchingWindow(); // where the classes of its widgets are known
    void Initialize();
    /// Without the button the countdown stops, too.
    void SetActiveCnacelButton(bool isActive);
    void OnClickCancel();
    /// Another tip.
    void OnClickBackGround();

private:
    Field<Ref<UILabel>> tipsLabel{"tipsLabel"}, titleLabel{"titleLabel"};
    Field<std::vector<Ref<SceneObject>>> matchingObjects{"matchingObjects"};
    Handlers<&UIColosseumMatchingWindow::OnClickCancel, &UIColosseumMatchingWindow::OnClickBackGround> handlers;

    std::vector<Row<LoadingTipsData>> displayTipsList;
};

/// Until the other player of a duel room has come.
class UIColosseumWaitDuelRoomWindow final : public MatchingCountdownWindow {
public:
    UIColosseumWaitDuelRoomWindow(); // where the classes of its widgets are known
    void Initialize();
    void FinalizeUI() override;
    void OnClickDisplayPassword() { UpdateKeywordLabel(!isDisplayKeyword); }
    void OnClickCancel() { RequestCancel(); }

private:
    void UpdateKeywordLabel(bool isShown);

    Field<Ref<UILabel>> passwordLabel{"passwordLabel"};
    Field<Ref<RankClassView>> towerRankContainer{"towerRankContainer"};
    Field<Ref<SceneObject>> towerNotSetMessage{"towerNotSetMessage"};
    Handlers<&UIColosseumWaitDuelRoomWindow::OnClickDisplayPassword, &UIColosseumWaitDuelRoomWindow::OnClickCancel>
        handlers;

    bool isDisplayKeyword = false;
};

} // namespace yondel
