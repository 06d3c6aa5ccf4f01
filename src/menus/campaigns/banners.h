#pragma once
#include "masterdata/records.h"
#include "social/feed/ui_active_feed_banner_base.h"
#include "ui/forward.h"

namespace yondel {

/// The picture of one banner. It slides in and out, and is narrow while the feeds are folded away.
class UIBannerCell : public YondelBehaviour {
public:
    Field<float> ViewTime{"ViewTime", 5};

    bool IsMoving() const { return !moving.Done(); }
    void PlayStart() { Slide(true); }
    void PlayEnd() { Slide(false); }
    void Hide() { Place(1); }
    void SetBannerState(bool open, bool immediate);
    UIWidget* GetBgSprite() const { return bgSprite.Get(); }
    void SetColor(const Color& color);

private:
    void OnCreate() override;
    void Slide(bool comesIn);
    Routine Sliding(float from, float to);
    /// 0 is in view, 1 and -1 are out of sight on either side.
    void Place(float away);

    Field<std::vector<Ref<SceneObject>>> widgetHideList{"widgetHideList"};
    Field<Ref<UIWidget>> bgSprite{"bgSprite"};
    Field<float> openedMoveX{"openedMoveX", 425}, closedMoveX{"closedMoveX", 75}; // also the widths of the background
    bool nowState = true;
    Running moving;
};

/// Shows the running banners of one group in turn, the most important first.
class UIBannerManager : public UIActiveFeedBannerBase {
public:
    /// The banners that run now. Without `eventTypes` any type counts, with `groupId` 0 any group.
    static std::vector<Row<EventBannerTableData>> InSessionEvents(
        const std::vector<EventBannerType>& eventTypes, std::uint32_t groupId);

    /// Destroys this object if there is no banner to show, or if the player has no yondel yet.
    void Setup(UIActiveFeedList& feedList, std::uint32_t groupId);
    void SetStateWithoutAnimation(eFeedOpenState state) override;
    void SetStateWithAnimation(eFeedOpenState state) override;
    void OnClickArrowR() { ChangeView(); }
    void OnClickBanner();

private:
    struct ViewData {
        Row<EventBannerTableData> Data;
        Ref<UIBannerCell> Cell;
    };

    void MakeCell(Row<EventBannerTableData> banner);
    void Adopt(Row<EventBannerTableData> banner, SceneObject* made);
    void OnUpdate() override;
    void ChangeView();
    void FoldCells(eFeedOpenState state, bool immediate);

    Field<Ref<SceneObject>> objBannerRoot{"objBannerRoot"}, objArrowR{"objArrowR"};
    Field<Template<SceneObject>> importantInfoBannger{"importantInfoBannger"}, liveBanner{"liveBanner"};
    Handlers<&UIBannerManager::OnClickArrowR, &UIBannerManager::OnClickBanner> handlers;
    std::vector<ViewData> viewList;
    std::size_t viewIndex = 0, stillLoading = 0;
    float viewTimer = 0;
    bool isOpen = true;
};

/// Leads to the place of a special weather while there is one.
class UIBannerSpecialWeather : public UIActiveFeedBannerBase {
public:
    static bool IsInPeriod();
    void OnClickBanner();

private:
    void OnStart() override { EntryOpenAnimation(); }
    void OnUpdate() override;

    Field<float> updateInterval{"updateInterval", 3};
    Handlers<&UIBannerSpecialWeather::OnClickBanner> handlers;
    float timer = 0;
};

/// Leads to the season rewards.
class UIBannerContentsReward : public UIActiveFeedBannerBase {
public:
    void OnClickBanner();

private:
    void OnStart() override { EntryOpenAnimation(); }

    Handlers<&UIBannerContentsReward::OnClickBanner> handlers;
};

} // namespace yondel
