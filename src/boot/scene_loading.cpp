/*
 * Runs the loading screen: its tips, the row of dots under them, the progress bar and the loading
 * pictures. A change of scene is mapped to one column of the tips table, the matching rows become
 * the tip list, and a random one is shown. The dots are made over several frames by a routine, so
 * paging leaves them alone until that routine has ended. The progress bar is separate from the
 * tips: callers set a target and the update step moves the bar towards it.
 */
#include "boot/scene_loading.h"

#include "battle/battle_manager.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "modes/dungeon_models.h"
#include "player/user_flag_model.h"
#include "social/chat/chat_log_model.h"
#include "ui/widget/label_text.h"
#include "ui/widget/ui_text_analysis.h"

#include "engine/game_loop.h"
#include "engine/graphics/texture.h"
#include "engine/scene.h"
#include "engine/text.h"

#include <cmath>

namespace yondel {

void UISceneLoadingTipsCountItem::Set(int index, bool selected)
{
    if (lineupItem) lineupItem->listIndex = index;
    if (countSprite) countSprite->SetSpriteName(selected ? selectedSpriteName : unselectedSpriteName);
}

namespace {

using Flag = std::uint8_t LoadingTipsData::*;
using Scene = YondelSceneManager::GameSceneType;

/// The column of the tips table that marks the tips for this change of scene.
Flag FlagOf(Scene prev, Scene now)
{
    using Tips = LoadingTipsData;
    // Elite wins if both models say yes, so the code below never sees both flags set.
    const bool elite = EliteDungeonModel::Get().IsNowEliteDungeon(),
               instance = !elite && InstanceDungeonModel::Get().IsNowInstanceDungeon();
    const BattleType battle = BattleManager::NowBattleType();
    switch (now) {
    case Scene::Title:
        return &Tips::flagSceneGameBegin;
    case Scene::Colosseum:
        // Entering the colosseum and leaving it for the field share one column.
        return &Tips::flagSceneColosseumToField;
    case Scene::Battle:
        // A battle that doesn't begin in the field, for example one resumed from the title, gets
        // this column whatever its battle type.
        if (prev != Scene::Field) return &Tips::flagSceneTitleToGame;
        switch (battle) {
        case BattleType::Raid:
            return &Tips::flagSceneFieldToRaid;
        case BattleType::DailyBoss:
            return &Tips::flagSceneFieldToDailyBoss;
        case BattleType::Tower:
            return &Tips::flagSceneFieldToTower;
        case BattleType::Enigma:
            return &Tips::flagSceneFieldToEnigma;
        default:
            return elite      ? &Tips::flagSceneFieldToEliteDungeon
                   : instance ? &Tips::flagSceneFieldToInstanceDungeon
                              : &Tips::flagSceneFieldToBattle;
        }
    case Scene::Field:
        if (prev == Scene::Colosseum) return &Tips::flagSceneColosseumToField;
        // Past this line the previous scene is either the field or a battle.
        if (prev != Scene::Field && prev != Scene::Battle) return &Tips::flagSceneTitleToGame;
        if (prev == Scene::Battle) {
            switch (battle) {
            case BattleType::Raid:
                return &Tips::flagSceneRaidToField;
            case BattleType::DailyBoss:
                return &Tips::flagSceneDailyBossToField;
            case BattleType::Tower:
                return &Tips::flagSceneTowerToField;
            case BattleType::Enigma:
                return &Tips::flagSceneEnigmaToField;
            default:
                // An ordinary battle goes on to the dungeon checks below, which also serve a move
                // from field to field.
                break;
            }
        }
        if (elite) return &Tips::flagSceneEliteDungeonToField;
        if (instance) return &Tips::flagSceneInstanceDungeonToField;
        return prev == Scene::Field ? &Tips::flagSceneChangeArea : &Tips::flagSceneBattleToField;
    default:
        return &Tips::flagSceneUnkown;
    }
}

} // namespace

std::vector<UISceneLoading::Tip> UISceneLoading::GetTipsList(const Change& change)
{
    const Flag flag = FlagOf(change.prev, change.now);
    std::vector<Tip> found;
    for (const LoadingTipsData& tip : Master().LoadingTipsTable) {
        // A degree of 0 fits every tutorial state. With state 3, rows with 0 or 3 are taken; with
        // the fallback state 0, only rows with 0.
        if (tip.*flag != 0 && (tip.degreeOfProgress == 0 || tip.degreeOfProgress == change.tutorialState))
            found.push_back({std::string(tip.title), std::string(tip.text)});
    }
    return found;
}

void UISceneLoading::SetGameSceneType(GameSceneType prev, GameSceneType now)
{
    // The tutorial state can be read only when both the master data and the player's flags are
    // there. Until then 0 stands in for it.
    const bool known = DatabaseAsset::Initialized() && UserFlagModel::GetInstance().IsConnectionReady();
    const Change change{prev, now,
        known ? static_cast<int>(
                    UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetValue(UserFlagKey::IndexTutorialState))
              : 0};
    const bool warping = WarpPointModel::Get().IsWarping();
    UIUtility::SetActive(warpYondelAnimationObject, warping);
    UIUtility::SetActive(defaultYondelAnimationObject, !warping);
    // Compared after the animations are switched, so these follow the warp state even when the
    // tips stay as they are.
    if (change == shownFor) return;
    // Returns before shownFor is set, so the same change is handled in full if it is reported
    // again once the database is ready.
    if (!DatabaseAsset::Initialized()) return ShowTips(false);
    shownFor = change;
    tips = GetTipsList(change);
    ShowTips(!tips.empty());
    hasTips = true;
    for (const auto& part : std::initializer_list<Ref<UIWidget>>{Ref<UIWidget>(tipsLabel), tipsLabelBase})
        if (part) part->SetEnabled(true);
    SetRumdomTips();
    UpdateTipsLabel();
    // Dots from an earlier change are kept and only hidden. UpdateList shows as many as the new
    // list needs.
    for (const auto& dot : dots) UIUtility::SetActive(dot, false);
    makingDots.Stop();
    if (object.Active()) makingDots = StartRoutine(MakeDots());
}

void UISceneLoading::ShowTips(bool show) { UIUtility::SetActive(tipsArea, show); }

// Gives the index one step away, or -1 if there are no tips. With 5 tips in a loop, a step of 1
// from 4 gives (5 + 5) % 5 = 0, and a step of -1 from 0 gives (-1 + 5) % 5 = 4; adding the count
// keeps the remainder from being negative. Without the loop the index stops at 0 and 4.
int UISceneLoading::StepFrom(int way) const
{
    const int count = static_cast<int>(tips.size());
    if (count == 0) return -1;
    const int next = showTipsIndex + way;
    return isTipsLoop ? (next + count) % count : std::clamp(next, 0, count - 1);
}
void UISceneLoading::SetTipsIndex(int index)
{
    const int count = static_cast<int>(tips.size());
    // An index past the end means no tip.
    showTipsIndex = index < count ? index : -1;
    // Without the loop, the button that would lead past the first or last tip is hidden.
    UIUtility::SetActive(nextTipsButton, isTipsLoop || index != count - 1);
    UIUtility::SetActive(prevTipsButton, isTipsLoop || index != 0);
}
void UISceneLoading::SetRumdomTips()
{
    if (tips.empty())
        showTipsIndex = -1;
    else
        SetTipsIndex(UIUtility::Random(0, static_cast<int>(tips.size()) - 1));
}
void UISceneLoading::OnClickNextTips()
{
    NextTips();
    UpdateTipsLabel();
    // While dots are still being made, MakeDots will call UpdateList itself at its end and then
    // use the index chosen here.
    if (makingDots.Done()) UpdateList();
}
void UISceneLoading::OnClickPrevTips()
{
    PrevTips();
    UpdateTipsLabel();
    if (makingDots.Done()) UpdateList();
}

// Puts the current tip into the labels, or empty texts if the index is -1. The stamp's placing
// starts afresh for every tip, so an unfinished run is stopped first.
void UISceneLoading::UpdateTipsLabel()
{
    const Tip shown = showTipsIndex >= 0 ? tips[static_cast<std::size_t>(showTipsIndex)] : Tip();
    if (titleLabel) titleLabel->SetText(UITextAnalysis::Analysis(shown.title));
    if (tipsLabel) tipsLabel->SetText(UITextAnalysis::Analysis(shown.text));
    placingStamp.Stop();
    if (stampSpriteUIAnchor && object.Active()) placingStamp = StartRoutine(ResetStampSpritePosition());
}

// Lets the anchor place the stamp once and waits until it has switched itself off. Then both ends
// of the tween get the anchored x, so that the tween no longer moves the stamp sideways.
Routine UISceneLoading::ResetStampSpritePosition()
{
    stampSpriteUIAnchor->runOnlyOnce = true;
    stampSpriteUIAnchor->SetEnabled(true);
    while (stampSpriteUIAnchor && stampSpriteUIAnchor->Enabled()) co_await NextFrame();
    // The objects may have gone during the wait, so the references are tested again.
    if (!stampSpriteUIAnchor || !stampSpriteTweenPosition) co_return;
    stampSpriteTweenPosition->from.x = stampSpriteTweenPosition->to.x =
        stampSpriteUIAnchor->transform.LocalPosition().x;
}

Routine UISceneLoading::MakeDots()
{
    float spent = 0;
    // Makes only the dots that are lacking. With frames of 0.03 seconds and the default limit of
    // 0.2, the seventh dot brings the sum to 0.21 and the routine waits for the next frame.
    while (SceneLoadingTipsCountPrefab && dots.size() < tips.size()) {
        UISceneLoadingTipsCountItem& dot =
            SceneLoadingTipsCountPrefab.Make(tipsCountListup ? &tipsCountListup->transform : &transform);
        // Hidden until all dots exist, so that the row doesn't grow before the player's eyes.
        dot.object.SetActive(false);
        dots.emplace_back(&dot);
        spent += object.GetScene().time.delta;
        if (spent > listCreateBreakTime) {
            spent = 0;
            co_await NextFrame();
        }
    }
    UpdateList();
}
void UISceneLoading::UpdateList()
{
    // There can be more dots than tips after a change with a longer list; the surplus is hidden
    // and kept for later.
    for (std::size_t i = 0; i < dots.size(); ++i) {
        UIUtility::SetActive(dots[i], i < tips.size());
        if (dots[i] && i < tips.size()) dots[i]->Set(static_cast<int>(i), static_cast<int>(i) == showTipsIndex);
    }
    if (tipsCountListup) tipsCountListup->Reposition();
}

void UISceneLoading::SetProgress(float rate, bool isImmediate)
{
    targetProgress = std::clamp(rate, 0.0f, 1.0f);
    if (isImmediate) DisplayProgress(targetProgress);
}
void UISceneLoading::DisplayProgress(float rate)
{
    UIUtility::SetActive(loadingProgressBar, true);
    UIUtility::SetActive(loadingProgressBarLabel, true);
    if (loadingProgressBar) loadingProgressBar->SetValue(rate);
    // Rounds to whole percent: 0.456 is shown as 46.
    SetTextKey(loadingProgressBarLabel, "DIC_CMN_PERCENT_FORMAT1", static_cast<int>(std::lround(rate * 100)));
}
void UISceneLoading::OnUpdate()
{
    // Without a bar this counts as full, and since the target is at most 1, the update ends on the
    // next line.
    const float shown = loadingProgressBar ? loadingProgressBar->Value() : 1;
    if (targetProgress <= shown) return;
    // Makes the bar's movement independent of the frame rate.
    const Time& time = object.GetScene().time;
    // Covers a fixed share of the remaining way per frame at the target rate. With speed 0.04 and
    // 60 frames per second, a frame of 1/60 second has exponent 1 and covers 0.04 of it; a frame
    // of 1/30 second has exponent 2 and covers 1 - 0.96 * 0.96 = 0.0784, the same as two short
    // frames.
    DisplayProgress(Lerp(shown, targetProgress,
        1 - std::pow(1 - loadingProgressBarSpeed,
                time.targetFps > 0 ? time.delta * static_cast<float>(time.targetFps) : 1)));
}

void UISceneLoading::OnCreate()
{
    UIUtility::SetActive(loadingProgressBar, false);
    UIUtility::SetActive(loadingProgressBarLabel, false);
}
void UISceneLoading::OnAppear()
{
    // entering an area takes many loads in a row, each of which waits for a frame
    object.GetScene().Service<LeastRate>().fps = 60;
    ChatLogModel::GetChatLog().onWaitUIEnable();
    IsUISceneAwakeAndLoading = true;
}
void UISceneLoading::OnDisappear()
{
    // Takes back the minimum rate that OnAppear asked for. The calls in these two methods must
    // stay in pairs.
    object.GetScene().Service<LeastRate>().fps = 0;
    ChatLogModel::GetChatLog().onWaitUIDisable();
    IsUISceneAwakeAndLoading = false;
}
void UISceneLoading::Close()
{
    WindowBase::Close();
    SetProgress(0, true);
    // Must follow SetProgress, which activates the bar and its label through DisplayProgress.
    UIUtility::SetActive(loadingProgressBar, false);
    UIUtility::SetActive(loadingProgressBarLabel, false);
    IsUISceneAwakeAndLoading = false;
}

void UILoadingImage::SetupPicture(int picture_id)
{
    pictureId = picture_id;
    if (!sprite) return;
    // The sprite stays hidden until the new picture has arrived, and also if loading fails.
    sprite->SetEnabled(false);
    LoadResourceAsync<Texture>(*this, Format("UI/Parts_Load/Texture/img{0:d3}.png", picture_id),
        [this, picture_id](std::shared_ptr<Texture> texture) {
            // If another picture was requested in the meantime, pictureId has changed and this
            // late result is dropped.
            if (!texture || !sprite || picture_id != pictureId) return;
            // The atlas is copied because its texture is replaced next; changing sourceAtlas
            // itself would affect everything else that shares it.
            auto atlas = sourceAtlas ? std::make_shared<Atlas>(*sourceAtlas) : std::make_shared<Atlas>();
            atlas->texture = std::move(texture);
            sprite->SetAtlas(std::move(atlas));
            sprite->SetEnabled(true);
        });
}

} // namespace yondel
