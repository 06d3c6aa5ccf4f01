/*
 * Shows the achievements of the chosen tab and lets the player claim their rewards. Listed takes
 * the entities from AchievementModel, filters and sorts them, and ShowList passes them to the
 * cells. A tap goes from the cell to NotifyReceipt, which records the claim, sends the request and
 * starts Reposition; that routine ends by building the list anew. Until the server refuses, the
 * codes in claimed override the model's status, and moving keeps other updates away from cells
 * that are sliding.
 */
#include "menus/achievements/ui_achievement_window.h"

#include "core/scope_exit.h"
#include "field/effects/effect_id.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "menus/achievements/honor_titles.h"
#include "menus/presents/interface_effect.h"
#include "story/bookshelf/ui_beat_guide_window.h"
#include "ui/dialog/message_windows.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

using Entity = AchievementModel::Entity;
using Status = AchievementModel::AchievementItemStatus;
using enum AchievementModel::TabCategory;

// Indexed by Page, so both must keep the same order: Page::Growth is 3 and finds GrowthTab.
// BeatGuide has no page here, since it opens a window of its own.
constexpr AchievementModel::TabCategory categoryOfPage[] = {AllTab, BattleTab, CollectionTab, GrowthTab, OtherTab};

int CountUnReceipt(std::size_t page)
{
    const auto entities = AchievementModel::Get().GetEntity(categoryOfPage[page]);
    return static_cast<int>(std::ranges::count(entities, Status::UnReceipt, &Entity::Status));
}

} // namespace

void UIAchievementScrollViewItem::Initialize(const Entity& entity)
{
    code = entity.Code;
    const AchievementTable& row = OrEmpty(DatabaseAsset::GetInstance().GetAchievementData(code));
    // Only a running stage shows its counter. A reached one shows its full target, such as 10 of
    // 10, whatever Progress holds.
    const std::int64_t target = row.index_1_value,
                       progress = entity.Status == Status::Running ? entity.Progress : target;
    achievementLabel->SetText(std::string(row.description));
    progressMaxLabel->SetText(std::to_string(target));
    progressNowLabel->SetText(std::to_string(progress));
    // A target of 0 counts as full, which avoids dividing by zero; 3 of 10 fills the bar to 0.3.
    UIUtility::SetProgressBarValue(
        progressBar, target == 0 ? 1 : static_cast<float>(progress) / static_cast<float>(target));
    receiptButton->SetEnabled(entity.Status == Status::UnReceipt);
    SetTextKey(receiptLabel, entity.Status == Status::Receipt ? "DIC_ACHIVEMENT_RECEIVED" : "DIC_CMN_RECEIVE");
    // Only the first reward is shown, even if the reward code has several.
    ShowReward(First(QuestRewardTableHelper::GetRewards(row.reward_code)));
}

void UIAchievementScrollViewItem::ShowReward(Row<QuestRewardData> reward)
{
    const std::uint64_t item = OrEmpty(reward).itemCode;
    const bool isTitle = DataUtility::ToCodeToken(item) == enum_item_code_token::title;
    givesStones = DataUtility::ToCodeToken(item) == enum_item_code_token::stone;
    UIUtility::SetActive(rewardHonor, isTitle);
    // Stones and other items share this root, and the two lines below choose between them; a title
    // uses rewardHonor instead. Without a reward, the root and the title are both hidden.
    UIUtility::SetActive(stackedItemRoot, reward && !isTitle);
    UIUtility::SetActive(rewardStone, givesStones);
    UIUtility::SetActive(rewardStackedItemIcon, !givesStones);
    rewardCountLabel->SetText(std::to_string(OrEmpty(reward).count));
    if (isTitle)
        rewardHonor->Show(DatabaseAsset::GetInstance().GetTitleHonorData(item));
    else if (reward && !givesStones)
        rewardStackedItemIcon->Show(item);
}

void UIAchievementScrollViewItem::OnClickReward() { SafeInvoke(OnReceipt, *this); }

void UIAchievementScrollViewItem::PlayReceipt()
{
    // Relies on givesStones from the last Initialize. The handle keeps the effect so that
    // OnDisable can release it.
    PlayEffectAt(effect, {.id = givesStones ? EffectID::AchievementReceiveStone : EffectID::AchievementReceive},
        &receiptButton->object);
}

void UIAchievementWindow::OnCreate()
{
    RewardListWindow::OnCreate();
    // The slide must stop before the list is filled, or Reposition would go on moving cells that
    // now show another tab.
    tabs.Connect(*this, tabToggles, [this](Page) {
        moving.Stop();
        ShowList(true);
    });
    tabs.Animate(tabCommonTweenScale, achievementWindowTabTweenScaleList);
}

void UIAchievementWindow::OnAppear()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    CoverMenus();
    AchievementModel& model = AchievementModel::Get();
    model.RequestParam();
    // An update skipped during the slide isn't lost: whatever ends or stops the slide calls
    // ShowList, which reads the model again.
    Hear(model.OnRcvParam, [this] {
        UpdateTabBadge();
        if (moving.Done()) ShowList(false); // the list must not change while Reposition moves its cells
    });
    Hear<&UIAchievementWindow::UpdateTabBadge>(model.OnRcvReward);
    Hear(model.OnRcvOverflowReward,
        [this] { UIOverflowPopup::CreateOverflowPopup(object, UIOverflowPopup::Type::ITEM_GET); });
    Hear(model.OnRewardRefused, [this](std::uint32_t) {
        claimed.clear(); // the refusal may lack the achievement's code
        moving.Stop();
        ShowList(false);
    });

    claimed.clear();
    UpdateTabBadge();
    // Opens the first category with a waiting reward. If only GrowthTab has one, the search passes
    // pages 1 and 2 and stops at 3; if none has, it runs off the end and All is chosen.
    std::size_t page = 1;
    while (page < std::size(categoryOfPage) && CountUnReceipt(page) == 0) ++page;
    tabs.Select(page < std::size(categoryOfPage) ? Page(page) : Page::All);
}

void UIAchievementWindow::OnDisappear()
{
    AchievementModel::Get().RequestUnReceipt();
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
}

void UIAchievementWindow::OnClickBeatGuide()
{
    WindowManager::CreateAndOpen<UIBeatGuideWindow>(&UIBeatGuideWindow::Setup, WindowIndex::AchievementWindow);
}

void UIAchievementWindow::UpdateTabBadge()
{
    // Badges beyond the categories are left alone. The numbers come from the model and ignore
    // claimed, so a claim lowers them only after the model has changed the status.
    for (std::size_t page = 0; const auto& badge : tabBadges)
        if (page < std::size(categoryOfPage)) badge->SetNumber(CountUnReceipt(page++));
}

std::vector<Entity> UIAchievementWindow::Listed() const
{
    auto entities = AchievementModel::Get().GetEntity(categoryOfPage[std::size_t(tabs.Current())]);
    // None has the lowest value, so these entries would otherwise be sorted to the top.
    std::erase_if(entities, [](const Entity& entity) { return entity.Status == Status::None; });
    // Sorts by the order of the status enum, then by code: 2 received, 5 running and 7 waiting
    // become 7, 5, 2. A claimed entry already sorts as received.
    std::ranges::sort(entities, {}, [this](const Entity& entity) {
        return std::pair(claimed.contains(entity.Code) ? Status::Receipt : entity.Status, entity.Code);
    });
    return entities;
}

void UIAchievementWindow::ShowCell(Cell& cell, Entity entity)
{
    if (claimed.contains(entity.Code)) entity.Status = Status::Receipt;
    cell.Initialize(entity);
    cell.OnReceipt = [this](Cell& tapped) { NotifyReceipt(tapped); };
}

// A change of tab starts from the top; updates of the list that the player is reading pass false.
void UIAchievementWindow::ShowList(bool fromStart)
{
    const auto show = [this](Cell& cell, const Entity& entity) { ShowCell(cell, entity); };
    if (fromStart)
        rows.Fill(tableView, scrollViewItemPrefab, Listed(), show);
    else
        rows.Refill(tableView, scrollViewItemPrefab, Listed(), show);
}

void UIAchievementWindow::NotifyReceipt(Cell& cell)
{
    // The order of the checks matters: a tap during a slide must not enter claimed, or it would
    // show as received without a request having been sent. A code that is already claimed sends no
    // second request.
    if (!moving.Done() || !claimed.insert(cell.Code()).second) return;
    AchievementModel::Get().RequestReward(cell.Code());
    cell.PlayReceipt();
    // Progress can be left out, since a received cell shows its target. The cell changes at once,
    // without waiting for the reply.
    cell.Initialize({.Code = cell.Code(), .Status = Status::Receipt});
    moving = StartRoutine(Reposition(&cell));
}

/// The received cell slides out, and those below it close the gap.
Routine UIAchievementWindow::Reposition(Ref<Cell> received)
{
    constexpr float duration = 0.27f, slide = 500;
    const Vec3 gap = received->transform.LocalPosition();
    std::vector<std::pair<Ref<Cell>, Vec3>> below;
    float rowHeight = std::numeric_limits<float>::max();
    // Lower cells have a smaller y. With the gap at -100 and cells at -200 and -300, the smallest
    // distance gives a rowHeight of 100, and each cell moves up by that much.
    rows.ForEachCell([&](Cell& cell) {
        const Vec3 place = cell.transform.LocalPosition();
        if (place.y >= gap.y) return;
        below.emplace_back(&cell, place);
        rowHeight = std::min(rowHeight, gap.y - place.y);
    });
    // With nothing below there is no gap to close, so the cell stays in place, already marked as
    // received.
    if (below.empty()) co_return;

    const auto moveTo = [&](float part) {
        if (received) received->transform.SetLocalPosition(gap + Vec3(slide * part, 0, 0));
        for (const auto& [cell, place] : below)
            if (cell) cell->transform.SetLocalPosition(place + Vec3(0, rowHeight * part, 0));
    };
    co_await Seconds(0.2f);
    {
        // The list reuses its cells, so their places and the alpha must be restored before
        // ShowList. The inner block ends for that reason, and the guard also runs if the routine
        // is destroyed while it waits.
        const ScopeExit putBack([&] {
            moveTo(0);
            if (received) TweenAlpha::Begin(received->object, 0, 1);
        });
        TweenAlpha::Begin(received->object, duration, 0);
        // Squaring the part makes the motion start slowly: at half the duration the cell has moved
        // a quarter of the way, 125 of 500.
        for (float part = 0; part < 1; part += Scene::Current().time.delta / duration) {
            moveTo(part * part);
            co_await NextFrame();
        }
    }
    ShowList(false);
}

} // namespace yondel
