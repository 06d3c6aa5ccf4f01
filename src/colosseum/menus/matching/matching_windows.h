#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class RankClassView;

/// Shows the progress of matchmaking and the time until it is given up.
class MatchingCountdownWindow : public WindowBase {
public:
    MatchingCountdownWindow(); // defined where its widgets' classes are complete
    void StartMatchingTimer() { isPlayingMatchingTimer = true; }
    void StopMatchingTimer() { isPlayingMatchingTimer = false; }
    void SetMatchingTime(std::uint32_t seconds) { matchingTime = static_cast<float>(seconds); }
    /// Shows the message with one to three dots after it until another message comes.
    void PlayLoopAnim(std::string message);
    /// Shows the message and ends after a moment.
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
    UIColosseumMatchingWindow(); // defined where its widgets' classes are complete
    void Initialize();
    /// Hiding the cancel button also stops the countdown.
    void SetActiveCnacelButton(bool isActive);
    void OnClickCancel();
    /// Shows another tip.
    void OnClickBackGround();

private:
    Field<Ref<UILabel>> tipsLabel{"tipsLabel"}, titleLabel{"titleLabel"};
    Field<std::vector<Ref<SceneObject>>> matchingObjects{"matchingObjects"};
    Handlers<&UIColosseumMatchingWindow::OnClickCancel, &UIColosseumMatchingWindow::OnClickBackGround> handlers;

    std::vector<Row<LoadingTipsData>> displayTipsList;
};

/// Shown until the other player has joined the duel room.
class UIColosseumWaitDuelRoomWindow final : public MatchingCountdownWindow {
public:
    UIColosseumWaitDuelRoomWindow(); // defined where its widgets' classes are complete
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
