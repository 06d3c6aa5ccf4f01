#pragma once
#include "modes/fishing/records/fishing_ranking_windows.h"
#include "ui/widget/tabs.h"

namespace yondel {

class UIAvatarComponent;

/// A kind of fish, shown as a question mark until the player has caught one.
class UIFishingLibraryCell final : public YondelBehaviour {
public:
    void Setup(const std::optional<fishing_fish_record_struct>& newRecord);
    void OnClickMe();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> objIconQuestion{"objIconQuestion"}, objIconCrown{"objIconCrown"};
    Field<Ref<UILabel>> labelFishName{"labelFishName"}, labelFishSize{"labelFishSize"};
    Handlers<&UIFishingLibraryCell::OnClickMe> handlers;

    std::optional<fishing_fish_record_struct> record;
};

/// Lists all kinds of fish.
class UIFishingLibraryWindow final : public FieldWindow {
public:
    void Setup();
    /// The category is ignored: each tab lists all kinds.
    void OnChangeCategoryTab(int /*category*/) { Refresh(); }

private:
    void OnAppear() override;
    void OnRecvFhisingLibrary(const A2C_response_fishing_record& answer);
    void Refresh();

    Field<Ref<CarouselTableView>> table{"table"};
    Field<Template<UIFishingLibraryCell>> cellBase{"cellBase"};
    Handlers<&UIFishingLibraryWindow::OnChangeCategoryTab> handlers;

    std::optional<std::vector<fishing_fish_record_struct>> libraryRecords; // none until the server has sent them
    CarouselList<UIFishingLibraryCell, Row<FishAchievementData>> cells;
};

/// One kind of fish: the player's largest, its crowns, and the largest of all players.
class UIFishingLibraryInfoWindow final : public FieldWindow {
public:
    /// Does nothing without a record of this kind, or if the master data lacks its crown.
    static void Show(const std::vector<fishing_fish_record_struct>& records, std::uint64_t fishBaseCode);
    void Setup(const fishing_fish_record_struct& newRecord, Row<FishAchievementData> fishData);

private:
    enum class Tab { Info, Bonus, Ranking };

    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override;
    void ShowModel(const FishBaseData& kind);
    void OnRecvFishingRanking(const A2C_response_fishing_record_ranking& answer);
    void ShowTab(std::optional<Tab> tab);
    void CreateAchievedList();

    Field<Ref<SceneObject>> rootObjTab{"rootObjTab"}, rootObjInfo{"rootObjInfo"}, rootObjRanking{"rootObjRanking"};
    Field<Ref<RewardLadder>> rootObjBonus{"rootObjBonus"};
    Field<Ref<UIToggle>> toggleFirst{"toggleFirst"}, toggleBonus{"toggleBonus"}, toggleRanking{"toggleRanking"};
    Field<Ref<CarouselTableView>> rankingTable{"rankingTable"};
    Field<Template<UIFishingRankingCell>> rankingCellObject{"rankingCellObject"};
    Field<Ref<UILabel>> labelFishName{"labelFishName"}, labelFishSize{"labelFishSize"},
        labelFishWeight{"labelFishWeight"}, labelFishSpot{"labelFishSpot"}, labelFishInfo{"labelFishInfo"};
    Field<Ref<UIAvatarComponent>> avatarLoader{"avatarLoader"};

    fishing_fish_record_struct record;
    std::optional<std::vector<fish_ranking_struct>> ranking; // none until the server has sent it
    Tabs<Tab> tabs;
    CarouselList<UIFishingRankingCell, fish_ranking_struct> rankingCells;
};

} // namespace yondel
