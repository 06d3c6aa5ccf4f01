/*
 * Ties banners to the folding of the feed list and lets several take turns in one row. After Setup
 * and EntryOpenAnimation a banner follows FeedOpenAction, and its destruction has the list rebuilt
 * unless Notify is off. The rotation keeps listIndex on the shown banner; OnUpdate drops destroyed
 * ones and starts a cross-fade once viewTime has passed.
 */
#include "social/feed/ui_active_feed_banner_base.h"

#include "core/ui_utility.h"
#include "social/feed/ui_active_feed_list.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

void UIActiveFeedBannerBase::Setup(UIActiveFeedList& parent) { parentActiveFeed = &parent; }

void UIActiveFeedBannerBase::EntryOpenAnimation()
{
    // Without a parent the flag stays unset, so a call after Setup still works. Once set, it
    // prevents a second subscription.
    if (!parentActiveFeed || std::exchange(isEntryFeedOpenAction, true)) return;
    parentActiveFeed->FeedOpenAction.Add<&UIActiveFeedBannerBase::SetStateWithAnimation>(*this);
}

void UIActiveFeedBannerBase::OnDestroy()
{
    if (isEntryFeedOpenAction && Notify && parentActiveFeed) parentActiveFeed->UpdateAllFeedInfo();
}

SceneObject& FeedBannerRotation::AddBanner(const Template<SceneObject>& from)
{
    object.SetActive(true);
    bannerList.emplace_back(UIUtility::Instantiate(bannerRoot, from));
    ShowCurrent();
    return *bannerList.back();
}

void FeedBannerRotation::Clear()
{
    // Otherwise OnDestroy of a banner that folds with the list would ask for a rebuild.
    for (const auto& banner : bannerList)
        if (auto* own = banner ? banner->Get<UIActiveFeedBannerBase>() : nullptr) own->Notify = false;
    UIUtility::DeleteObjects(bannerList);
    bannerList.clear();
    listIndex = 0;
    ShowCurrent();
}

void FeedBannerRotation::ShowCurrent()
{
    fading.Stop();
    updateTimer = 0;
    for (std::size_t i = 0; i < bannerList.size(); ++i) {
        if (!bannerList[i]) continue;
        bannerList[i]->SetActive(i == listIndex);
        TweenAlpha::Begin(*bannerList[i], 0, i == listIndex ? 1 : 0);
    }
    UIUtility::SetActive(rightArrow, bannerList.size() > 1);
    if (bannerList.empty()) object.SetActive(false);
}

void FeedBannerRotation::OnUpdate()
{
    if (std::erase_if(bannerList, [](const auto& banner) { return !banner; }) > 0) {
        // The removal shifts positions, so the old index may mean another banner or lie past the
        // end.
        listIndex = 0;
        return ShowCurrent();
    }
    if (bannerList.size() > 1 && (updateTimer += Scene::Current().time.delta) >= viewTime) ShowNextBanner();
}

void FeedBannerRotation::ShowNextBanner()
{
    if (bannerList.size() < 2 || IsPlaying()) return;
    // Wraps around: with three banners, index 2 is followed by 0.
    const std::size_t previous = std::exchange(listIndex, (listIndex + 1) % bannerList.size());
    updateTimer = 0;
    fading = StartRoutine(Fade(bannerList[previous], bannerList[listIndex]));
}

Routine FeedBannerRotation::Fade(Ref<SceneObject> previous, Ref<SceneObject> next)
{
    constexpr float seconds = 0.3f;
    // Both banners stay active during the fade, and the previous one is switched off after it.
    UIUtility::SetActive(next, true);
    if (previous) TweenAlpha::Begin(*previous, seconds, 0);
    if (next) TweenAlpha::Begin(*next, seconds, 1);
    co_await RealSeconds(seconds);
    UIUtility::SetActive(previous, false);
}

} // namespace yondel
