/*
 * Plays the result of an ended season as one routine: the screen fades out, Set fills the labels
 * while it is covered, and it fades in on a looping curtain effect, followed by a message effect,
 * the result panel and the buttons. The routine shares coversScreen and its two effects with
 * OnDisappear, which lifts the fade and deletes the effects if the window goes away. Either effect
 * may be null; the result is shown all the same.
 */
#include "colosseum/menus/rankings/ui_colosseum_season_reward.h"

#include "colosseum/menus/rank_class_view.h"
#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "menus/presents/ui_present_box_window.h"
#include "resources/resource_store.h"
#include "resources/resources_path.h"
#include "ui/dialog/fade.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

namespace {

/// Null if the effect can't be loaded.
RoutineOf<Ref<EffectController>> MakeEffect(int id, bool loop, float depth)
{
    constexpr float longestLoad = 10;
    // The outer optional is empty while no answer has come; one that holds null means that loading
    // failed. Both a failure and a timeout return null.
    const auto made = std::make_shared<std::optional<Ref<EffectController>>>();
    // The callback holds only a weak pointer. If the effect arrives after the wait has ended,
    // `made` is gone and the effect is deleted, since nobody would own it.
    const auto take = [awaited = std::weak_ptr(made), depth](EffectController& effect) {
        effect.transform.SetLocalPosition({0, 0, depth});
        if (const auto result = awaited.lock())
            *result = &effect;
        else
            effect.RequestDelete();
    };
    EffectRootController::CreateOneShotUIEffect({.id = id, .loop = loop}, take, [awaited = std::weak_ptr(made)] {
        if (const auto result = awaited.lock()) result->emplace();
    });
    co_await WaitAtMost(longestLoad, [made] { return made->has_value(); });
    co_return made->value_or(nullptr);
}

} // namespace

UIColosseumSeasonReward::UIColosseumSeasonReward() = default;

void UIColosseumSeasonReward::PlaySeasonReward(const new_colosseum_season_struct& seasonInfo)
{
    if (seasonRewardProduction.Done()) seasonRewardProduction = StartRoutine(Present(seasonInfo));
}

// Takes the struct by value because the routine runs on long after PlaySeasonReward has returned
// its reference.
Routine UIColosseumSeasonReward::Present(new_colosseum_season_struct seasonInfo)
{
    SetActive(resultPanel, false);
    UIUtility::SetActiveObjects(buttonList, false);
    co_await NextFrame();
    // Set before the wait, so that OnDisappear also lifts a fade that is still under way.
    coversScreen = true;
    co_await FadeManager::FadeOutAndWait();
    Set(seasonInfo);
    curtainEffect = co_await MakeEffect(EffectID::ColosseumSeasonRewardCurtain, true, 0);
    coversScreen = false;
    co_await FadeManager::FadeInAndWait();
    messageEffect = co_await MakeEffect(EffectID::ColosseumSeasonRewardMessage, false, -1);
    if (messageEffect) co_await Seconds(3);
    SetActive(resultPanel, true);
    if (messageEffect) messageEffect->KickTrigger(1);
    if (curtainEffect) curtainEffect->KickTrigger(2);
    co_await Seconds(2);
    EffectRootController::CreateOneShotUIEffect({.id = EffectID::ColosseumSeasonRewardEffect},
        [](EffectController& effect) { effect.transform.SetLocalPosition({0, 0, 1}); });
    UIUtility::SetActiveObjects(buttonList, true);
}

void UIColosseumSeasonReward::Set(const new_colosseum_season_struct& seasonInfo)
{
    const std::uint32_t type = OrEmpty(NewDuelSeasonTableHelper::GetSeasonData(seasonInfo.season_id)).colosseumType;
    const bool isDuel = type == enum_colosseum_type::duel || type == enum_colosseum_type::duel_event;
    const auto reached = RankClassOf(isDuel, seasonInfo.highest_matchingrate);
    rankClass->Show(reached);
    SetLabelText(highScoreLabel, std::to_string(seasonInfo.highest_matchingrate));
    SetLabelText(scoreLabel, std::to_string(seasonInfo.score));
    SetLabelText(orderLabel, std::to_string(seasonInfo.rank));

    // Hidden until the new picture has loaded, and left hidden if there is none.
    SetActive(localizedClassTexture, false);
    const std::vector<std::string>& names = isDuel ? duelRankSpriteNames : colosseumRankSpriteNames;
    // Ids begin with 1, so id 3 picks index 2. An id of 0 wraps round to a huge number, which the
    // range check below rejects.
    const std::size_t index = OrEmpty(reached).id - 1u;
    if (index >= names.size()) return;
    ResourceStore::Instance().LoadResourceAsync<Texture>(ResourcesPath::GetColosseumClassTexturePath(names[index]),
        WhileAlive(*this, [this](const std::shared_ptr<Texture>& picture) {
            localizedClassTexture->SetTexture(picture);
            SetActive(localizedClassTexture, picture != nullptr);
        }));
}

void UIColosseumSeasonReward::OnDisappear()
{
    if (std::exchange(coversScreen, false)) FadeManager::FadeIn();
    // The exchange empties the members, so a second call finds nothing to delete.
    for (const auto& effect : {std::exchange(curtainEffect, {}), std::exchange(messageEffect, {})})
        if (effect) effect->RequestDelete();
}

void UIColosseumSeasonReward::OnClickClose()
{
    Close();
    WindowManager::Delete(WindowIndex::ColosseumSeasonReward);
}

void UIColosseumSeasonReward::OnClickPresentBox()
{
    WindowManager::Close(WindowIndex::ColosseumMenu);
    WindowManager::Delete(WindowIndex::ColosseumMenu);
    WindowManager::CreateAndOpen<&UIPresentBoxWindow::SetUp>();
    OnClickClose();
}

} // namespace yondel
