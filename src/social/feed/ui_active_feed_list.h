#pragma once
#include "social/feed/feed_info.h"
#include "social/feed/feed_open_state.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/object_template.h"

namespace engine {
class BoxCollider;
}

namespace yondel {

class FeedBannerStrip;
class UIActiveFeed;
class UIActiveFeedQuestEmpty;
class UIActiveQuestFeed;
class UIActiveTimerFeed;

/// At the side of the field: what the player is doing and what waits for them, below a strip of banners. Part of the
/// field menu.
class UIActiveFeedList final : public UIView {
public:
    UIActiveFeedList();
    /// The list in the field menu; none if that doesn't exist.
    static UIActiveFeedList* Current();

    /// Rebuilds all cells in the next frame.
    void UpdateAllFeedInfo();
    /// From top to bottom, raid banners first.
    std::vector<Ref<UIActiveFeed>> activeFeedCells;
    void RepositionFeedGrid();

    /// Folds the list one step further, or unfolds it.
    void OnClickActiveFeedOpenAndClose();
    Event<eFeedOpenState> FeedOpenAction;

    // The quest to which the character walks automatically is lit.
    /// Does what a tap on this quest's button does, but without offering a warp.
    void ReActiveQuestFeed(std::uint32_t questCode);
    void AutoBtnCancel() { Select(nullptr); }
    void AutoMoveEffectClear();
    /// Call with false while something covers the list.
    void ShowAutoButtonEffect(bool isShow);

private:
    void OnCreate() override;
    void OnAppear() override;
    void OnUpdate() override;
    void SetFeedButtonSprite();
    void MakeRoomForBanners(int count);

    Routine Rebuild();
    void DestroyActiveFeed();
    void AddQuestSlots();
    void AddOtherFeeds();
    void AddQuestFeed(const Shared<FeedBaseInfo>& feed);
    void AddEmptySlot(enum_feed_type::type type);
    UIActiveFeed& AddActiveFeedCell(const FeedBaseInfo& feed);
    void Adopt(UIActiveFeed& cell);
    void UpdateGetBountyFeed(const Shared<QuestInfo>& questInfo);

    UIActiveQuestFeed* CellOfQuest(std::uint32_t questCode) const;
    void OnClickActiveFeedButton(UIActiveFeed& cell);
    void ClickQuestButton(UIActiveQuestFeed& cell, bool fromUIEvent);
    void Select(UIActiveQuestFeed* cell);
    Routine RoutineSelectedFeed(std::uint32_t feedId);

    Field<Ref<FeedBannerStrip>> banners{"banners"};
    Field<Ref<UIGrid>> activeFeedGrid{"activeFeedGrid"};
    Field<Ref<UIScrollView>> feedScrollView{"feedScrollView"};
    Field<Ref<BoxCollider>> listArea{"listArea"};
    Field<Ref<UIButton>> feedOpenCloseButton{"feedOpenCloseButton"};
    Field<Template<UIActiveFeed>> uiActiveFeed{"uiActiveFeed"};
    Field<Template<UIActiveTimerFeed>> uiActiveTimerFeed{"uiActiveTimerFeed"};
    Field<Template<UIActiveQuestFeed>> uiActiveQuestFeed{"uiActiveQuestFeed"};
    Field<Template<UIActiveFeedQuestEmpty>> uiActiveFeedQuestEmpty{"uiActiveFeedQuestEmpty"};
    Handlers<&UIActiveFeedList::OnClickActiveFeedOpenAndClose> handlers;

    std::uint64_t listedMainQuest = 0; // its code; 0 if the list shows none
    Ref<UIActiveQuestFeed> selectedActiveQuestFeed;
    bool showsAutoButtonEffect = true;
    bool hasFeeds = false; // whether the server has sent them since the list appeared
    Running createRoutine;
    int bannerCount = -1; // number of banner rows above the cells
    Vec3 feedScrollViewStartPosition{0};
    Vec4 feedScrollViewStartSize{0};
};

} // namespace yondel
