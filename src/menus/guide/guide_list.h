#pragma once
#include "menus/guide/adventurer_guide_model.h"
#include "ui/forward.h"
#include "ui/ui_view.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

/// Badges for some goals: whether any can be claimed, and whether any is new. If both, only the one named by `first` is
/// shown.
class GuideMarks : public YondelBehaviour {
public:
    enum class First { Ready, New };
    void Show(const AdventurerGuideModel::Goals& goals, First first);

private:
    Field<Ref<UINotificationBadgeController>> readyBadge{"readyBadge"};
    Field<Ref<UIStringBadgeController>> newBadge{"newBadge"};
};

/// A goal with its first reward. A tap claims the reward, or shows details if there is none to claim.
class UIAdventurerGuideCell : public UIView {
public:
    void SetUp(const Shared<AdventurerGuideInfo>& info);
    void OnClickCell();

private:
    void OnAppear() override;
    void UpdateCellInfo();

    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UIItemDataIcon>> rewardIcon{"rewardIcon"};
    Field<Ref<SceneObject>> receivedSprite{"receivedSprite"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<GuideMarks>> marks{"marks"};
    Handlers<&UIAdventurerGuideCell::OnClickCell> handlers;
    Shared<AdventurerGuideInfo> goal;
};

/// The goals of a page or of a hero.
class UIAdventureGuideList : public YondelBehaviour {
public:
    void SetUp(AdventurerGuideModel::Goals sortedInfos);
    void HideReceived();
    /// Stores goals that count as seen once the player leaves the list.
    void ReserveLookedGuideInfoList(AdventurerGuideModel::Goals infos) { reserveLookedInfoList = std::move(infos); }
    void UpdateAllReserveLookedInfoList();

private:
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIAdventurerGuideCell>> guideTableCellPrefab{"guideTableCellPrefab"};
    CarouselList<UIAdventurerGuideCell, Shared<AdventurerGuideInfo>> cells;
    AdventurerGuideModel::Goals reserveLookedInfoList;
};

} // namespace yondel
