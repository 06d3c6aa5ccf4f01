/*
 * Shows a challenge's scores in up to three views and animates what was gained since the player
 * last looked. Setup starts Load, which requests the scores, loads the background and picks a
 * first view. ChangeViewType then fills the reward track and starts Present, which counts up the
 * score and stamps the newly reached rewards. Present finishes with End; a skip stops it and calls
 * End directly, so both leave the same stamps, score and scroll position. The views share
 * itemDatas, viewScore and rewardCountNow, so the view buttons are ignored while either routine
 * runs.
 */
#include "menus/campaigns/ui_world_challenge_window.h"

#include "core/settings/game_config.h"
#include "field/effects/effect_id.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/campaigns/loaded_part.h"
#include "menus/campaigns/seen_scores.h"
#include "menus/presents/interface_effect.h"
#include "protocol/quests.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/awaited_answer.h"

namespace yondel {

namespace {

// Indexed by eViewType, so the order must stay mine, world, allworld.
const Color viewColors[] = {{0.35f, 0.75f, 0.45f}, {0.35f, 0.6f, 0.95f}, {0.95f, 0.7f, 0.3f}};

} // namespace

void WorldChallengeBg::Show(std::size_t view)
{
    UIUtility::SetActive(objBgMine, view == UIWorldChallengeWindow::mine);
    UIUtility::SetActive(objBgWorld, view == UIWorldChallengeWindow::world);
    UIUtility::SetActive(objBgAllWorld, view == UIWorldChallengeWindow::allworld);
}

void UIWorldChallengeCell::Setup(Row<WorldChallengeRewardData> newReward, bool stamped, const Color& color)
{
    reward = newReward;
    // Taps do nothing until End sets a new handler after the animation.
    onTap = nullptr;
    SetTextKey(labelCount, "DIC_WORLDCHALLENGE_ITEM_COUNT", reward->itemCount);
    labelScore->SetText(std::to_string(reward->score));
    labelName->SetText(std::string(reward->pickupName));
    gaugeSprite->SetColor(color);
    iconItem->Show(ItemTableHelper::GetItemData(reward->itemCode, true));
    ShowStamp(stamped);
}

void UIWorldChallengeCell::PlayEffect()
{
    PlayEffectAt(stampEffect, {.id = EffectID::EventBonusGetEffect}, &iconItem->object);
    PlayEffectAt(gaugeEffect, {.id = EffectID::WorldChallengeGageEffect}, objGaugeBack);
}

// Releases both effects whatever the new state is, so a cell that is skipped or disabled in the
// middle of its animation doesn't keep them.
void UIWorldChallengeCell::ShowStamp(bool stamped)
{
    UIUtility::SetActive(objStamp, stamped);
    UIUtility::SetActive(gaugeSprite, stamped);
    UIUtility::SetActive(objGaugeBack, !stamped);
    stampEffect.Release();
    gaugeEffect.Release();
}

void UIWorldChallengeCell::OnClickMine()
{
    if (!onTap) return;
    // Goes first, so that the window's clear effect is released before the detail window opens.
    onTap();
    WindowManager::CreateAndOpen<&UIQuestRewardDetailWindow::Setup>(
        ItemTableHelper::GetItemData(reward->itemCode, true), reward->itemCount, false);
}

void UIWorldChallengeWindow::Setup(std::uint32_t code)
{
    Clear();
    baseData = Find(Master().PartialData->WorldChallengeTable, code);
    if (!baseData) return Close();
    const Calendar end(InstantOf(baseData->endTime), Zone::Japan);
    SetTextKey(labelEndAt, "DIC_WORLDCHALLENGE_ENDAT", end.year, end.month, end.day);
    ShowScore(0);
    // The buttons must be in the order of eViewType. A view with reward code 0 isn't offered, so
    // its button is hidden; the others stay disabled until ChangeViewType enables them.
    for (std::size_t view = mine; const auto& button : viewButtons) {
        button->SetEnabled(false);
        button->object.SetActive(RewardCodeOf(view++) != 0);
    }
    for (const auto& frame : viewFrames) UIUtility::SetActive(frame, false);
    loading = StartRoutine(Load());
}

void UIWorldChallengeWindow::Clear()
{
    loading.Stop();
    presenting.Stop();
    clearEffect.Release();
    itemDatas.Clear();
    UIUtility::DeleteChildren(rootPrefabObj);
}

Routine UIWorldChallengeWindow::Load()
{
    const std::uint32_t code = baseData->code;
    const C2A_request_worldchallengeinfo request{.code = code};
    auto reply = co_await AnswerTo<A2C_response_worldchallengeinfo>(request);
    // That reply belonged to another challenge, which the player has closed meanwhile.
    if (reply && reply->code != code) reply = co_await AnswerTo<A2C_response_worldchallengeinfo>(request);
    // Without a reply the view buttons stay disabled and the score stays at the 0 that Setup
    // wrote.
    if (!reply) co_return;
    scores = {reply->user_score, reply->world_score, reply->total_score};
    const auto background = co_await LoadPart(rootPrefabObj,
        [code](auto& resources, auto onLoaded) { resources.LoadWorldChallengeBgPrafab(code, onLoaded); });
    bgData = background ? background->FirstBelow<WorldChallengeBg>(true) : nullptr;
    // Takes the first view that has rewards. The last one is the fallback and isn't checked.
    ChangeViewType(RewardCodeOf(mine) != 0 ? mine : RewardCodeOf(world) != 0 ? world : allworld);
}

std::uint32_t UIWorldChallengeWindow::RewardCodeOf(std::size_t view) const
{
    return view == mine    ? baseData->myRewardCode
           : view == world ? baseData->worldRewardCode
                           : baseData->allWorldRewardCode;
}

void UIWorldChallengeWindow::OnClickViewButton(int view)
{
    if (baseData && loading.Done() && presenting.Done()) ChangeViewType(static_cast<std::size_t>(view));
}

void UIWorldChallengeWindow::ChangeViewType(std::size_t view)
{
    if (bgData) bgData->Show(view);
    for (std::size_t one = mine; const auto& button : viewButtons) button->SetEnabled(one++ != view);
    for (std::size_t one = mine; const auto& frame : viewFrames) UIUtility::SetActive(frame, one++ == view);

    // The cap comes before the comparison with the seen score. With a maximum of 1000, a rise from
    // 1200 to 1500 is 1000 both times, so nothing counts up.
    viewScore = std::min(scores.at(view), baseData->maxScore);
    auto& stored = Config::GetGameConfig().WorldChallengeJson;
    SeenScores seenScores(stored.Value());
    const std::uint64_t seen = seenScores.Exchange(baseData->code, view, viewScore);
    // Stored before the animation starts, so progress whose animation is skipped or cut short
    // counts as seen.
    stored = seenScores.Text();

    const auto track =
        All(Master().PartialData->WorldChallengeRewardTable, Is(&WorldChallengeRewardData::code, RewardCodeOf(view)));
    // Rewards reached by the last visit start with their stamp; newly reached ones start without
    // it and are left to Present.
    itemDatas.Fill(scrollRootObj, scrollPrefabObj, track,
        [&](UIWorldChallengeCell& cell, auto reward) { cell.Setup(reward, seen >= reward->score, viewColors[view]); });
    // Present and End use these counts as cell indexes, which fits only a track sorted by rising
    // score. With rewards at 100, 200 and 300, a seen score of 150 gives 1 and a current score of
    // 300 gives 3, so cells 1 and 2 are stamped now.
    const auto reachedBy = [&](std::uint64_t score) {
        return static_cast<std::size_t>(
            std::ranges::count_if(track, [=](auto reward) { return score >= reward->score; }));
    };
    rewardCountNow = reachedBy(viewScore);
    clearEffect.Release();
    presenting = StartRoutine(Present(viewScore != seen, reachedBy(seen)));
}

Routine UIWorldChallengeWindow::Present(bool countsUp, std::size_t stamped)
{
    MoveScroll(stamped);
    scrollView->SetEnabled(false);
    // Counts up from 0, not from the seen score. Each frame adds its share of countUpTime: at 2
    // seconds, a frame of 0.02 seconds adds 0.01.
    for (float part = 0; countsUp && part < 1; part += Scene::Current().time.delta / countUpTime) {
        ShowScore(static_cast<std::uint64_t>(part * static_cast<double>(viewScore)));
        co_await NextFrame();
    }
    // The loop ends before it shows the full value, so the exact score is written here.
    ShowScore(viewScore);
    // Worked out before the loop below, which raises stamped to rewardCountNow. It holds only if
    // the stamps of this visit fill the track.
    const bool completes = stamped < rewardCountNow && rewardCountNow == itemDatas.size();
    for (; stamped < rewardCountNow; ++stamped) {
        MoveScroll(stamped + 1);
        itemDatas[stamped].PlayEffect();
        co_await Seconds(stampTime);
        itemDatas[stamped].EndEffect();
    }
    if (completes) PlayEffectAt(clearEffect, {.id = EffectID::WorldChallengeClearEffect}, &object);
    End();
}

void UIWorldChallengeWindow::OnClickSkipButton()
{
    if (presenting.Done()) return;
    presenting.Stop();
    End();
}

// Can run in the middle of a stamp, so it stamps all reached cells again, including those Present
// hadn't come to. It also gives back the taps and the scrolling that were blocked during the
// animation.
void UIWorldChallengeWindow::End()
{
    for (std::size_t index = 0; index < rewardCountNow; ++index) itemDatas[index].EndEffect();
    for (const auto& cell : itemDatas) cell->onTap = [this] { clearEffect.Release(); };
    ShowScore(viewScore);
    scrollView->SetEnabled(true);
    MoveScroll(rewardCountNow);
}

void UIWorldChallengeWindow::OnUpdate()
{
    constexpr float cellWidth = 256;
    UIUtility::SetActive(skipButton, !presenting.Done());
    // How far the track has been dragged from where MoveScroll left it. A reset button appears
    // once that is more than one cell's width.
    const float away = itemDatas.size() > 0 ? scrollView->transform.LocalPosition().x - restingX : 0;
    UIUtility::SetActive(leftScrollResetButton, away < -cellWidth);
    UIUtility::SetActive(rightScrollResetButton, away > cellWidth);
}

void UIWorldChallengeWindow::ShowScore(std::uint64_t score) { labelScore->SetText(Format("{0:#,0}", score)); }

// Scrolls so that the given number of stamped cells is reached while the last few stay in sight.
// With 10 cells and an offset of 3 there are 6 steps: a count of 3 or less gives 0, 6 gives 0.5,
// and 9 or more gives 1. The lower bound of 1 step prevents a division by zero or a negative
// number on short tracks.
void UIWorldChallengeWindow::MoveScroll(std::size_t count)
{
    const auto behind = static_cast<float>(int(scrollViewMoveOffset));
    const float steps = std::max(1.0f, static_cast<float>(itemDatas.size()) - behind - 1);
    scrollView->SetDragAmount(std::clamp((static_cast<float>(count) - behind) / steps, 0.0f, 1.0f), 0);
    // Must be read after the move, because OnUpdate measures the player's dragging from here.
    restingX = scrollView->transform.LocalPosition().x;
}

} // namespace yondel
