#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_handle.h"
#include "ui/forward.h"

namespace yondel {

/// Shows the result of the battle and what it has earned. After a countdown the player leaves the colosseum.
class UIColosseumBattleEndMessage final : public YondelBehaviour {
public:
    UIColosseumBattleEndMessage(); // defined where its widgets' classes are complete
    /// Only the first call has an effect.
    void CountDownStart();

    void OnClickCloseTieBreakButton() { shouldCloseTieBreakMenu = true; }
    void EndColosseum();
    void ShareColosseum();
    void RetryColosseum();

    /// The remaining health as shown: never 0, and 0 percent against 1 still shows a difference.
    static std::pair<std::uint32_t, std::uint32_t> ShownRatios(std::uint32_t own, std::uint32_t opponent);

private:
    Routine UpdateCountDown();
    Routine ShowTieBreak();
    void ShowResult();
    void OfferRetry();
    Routine CountPoints();
    Routine Count(Ref<UILabel> label, std::int64_t from, std::int64_t to, float stepSeconds);

    using Self = UIColosseumBattleEndMessage;
    Field<Ref<SceneObject>> resultWindowObject{"resultWindowObject"}, retryButtonObject{"retryButtonObject"},
        shareButtonObject{"shareButtonObject"}, scoreContainer{"scoreContainer"}, tieBreakMenuRoot{"tieBreakMenuRoot"},
        eventMessageObject{"eventMessageObject"}, rankUpObject{"rankUpObject"}, resultEffectPos{"resultEffectPos"};
    Field<Ref<UILabel>> resultLabel{"resultLabel"}, countDownLabel{"countDownLabel"},
        retryButtonCountLabel{"retryButtonCountLabel"};
    Field<Ref<UILabel>> honorPointNameLabel{"honorPointNameLabel"}, honorPointResultLabel{"honorPointResultLabel"},
        totalHonorPointResultLabel{"totalHonorPointResultLabel"},
        honorPointMagnificationLabel{"honorPointMagnificationLabel"};
    Field<Ref<UILabel>> scoreNameLabel{"scoreNameLabel"}, colosseumScoreResultLabel{"colosseumScoreResultLabel"},
        totalColosseumScoreResultLabel{"totalColosseumScoreResultLabel"};
    Field<Ref<UILabel>> selfRemainingHpRatioLabel{"selfRemainingHpRatioLabel"},
        opponentRemainingHpRatioLabel{"opponentRemainingHpRatioLabel"};
    Field<Ref<UISprite>> selfRemainingHpRatioSprite{"selfRemainingHpRatioSprite"},
        opponentRemainingHpRatioSprite{"opponentRemainingHpRatioSprite"};
    Field<int> countDownSecond{"countDownSecond", 15};
    Field<float> tieBreakCountDownSecond{"tieBreakCountDownSecond", 5},
        tieBreakRatioUpdateSecond{"tieBreakRatioUpdateSecond", 2}, endMessageSecond{"endMessageSecond", 2},
        bgmFadeSecounds{"bgmFadeSecounds", 1}, effectEndWaitSecounds{"effectEndWaitSecounds", 1};
    Handlers<&Self::OnClickCloseTieBreakButton, &Self::EndColosseum, &Self::ShareColosseum, &Self::RetryColosseum>
        handlers;

    std::int64_t honorPoint = 0, score = 0; // the player's values before this battle
    std::int64_t addHonorLabelNum = 0;      // the earned points without the campaign's bonus
    EffectHandle winLoseEffect;
    bool hasStarted = false, shouldCloseTieBreakMenu = false;
};

} // namespace yondel
