/*
 * Declares the window for catches by area, its two kinds of cells and the view data that they
 * show. An area's entry carries its fish and the count of caught ones, and its secret and complete
 * states are derived from these instead of being stored. The cells don't decide what a tap does:
 * the window gives them callbacks when it fills its lists.
 */
#pragma once
#include "masterdata/records.h"
#include "modes/shared/pending_request.h"
#include "protocol/field_forward.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class RewardRow;

struct FishAreaRecordFishViewData {
    std::uint32_t fishBaseCode = 0;
    bool isOpened = false; // caught in this area
};

struct FishAreaRecordAreaViewData {
    // Null in a default entry, which the window uses to show no area.
    Row<FishAreaData> fishAreaData;
    std::vector<FishAreaRecordFishViewData> fishViewDataList;
    // Must equal the number of entries above with isOpened set, since both states below rely on
    // it.
    std::size_t openedCount = 0;

    /// An area's fish stay secret until the player has caught something there.
    bool IsSecret() const { return openedCount == 0; }
    // An area without kinds has a count of 0, so it is secret and never complete.
    bool IsComplete() const { return !IsSecret() && openedCount == fishViewDataList.size(); }
};

class UIFishingAreaRecordAreaCell final : public YondelBehaviour {
public:
    void Setup(const FishAreaRecordAreaViewData& data, bool isSelected);
    std::function<void()> onTapAreaCell;
    // Runs a copy, because the callback refreshes the area list and that can assign a new
    // onTapAreaCell to this cell while the old one is still running.
    void OnClickMe() { SafeInvoke(std::function(onTapAreaCell)); }

private:
    // Replaces the banner while the area is secret.
    Field<std::string> emptySpriteName{"emptySpriteName"};
    Field<Ref<UILabel>> fishingAreaNameLabel{"fishingAreaNameLabel"}, completeRateLabel{"completeRateLabel"},
        recommendLabel{"recommendLabel"};
    Field<Ref<UISprite>> fishingAreaBGSprite{"fishingAreaBGSprite"}, areaEnvIconSprite{"areaEnvIconSprite"};
    Field<Ref<UIProgressBar>> completeRateProgress{"completeRateProgress"};
    Field<Ref<SceneObject>> selectedRootObj{"selectedRootObj"}, allCompletedRootObj{"allCompletedRootObj"};
    Handlers<&UIFishingAreaRecordAreaCell::OnClickMe> handlers;
};

class UIFishingAreaRecordFishCell final : public YondelBehaviour {
public:
    void SetupData(const FishAreaRecordFishViewData& data);
    std::function<void()> onClickCell;
    // Needs no copy as in the area cell, since the window's callback doesn't refill the fish list.
    void OnClickMe() { SafeInvoke(onClickCell); }

private:
    Field<Ref<UIIcon>> fishIcon{"fishIcon"};
    Field<Ref<UILabel>> fishNameLabel{"fishNameLabel"};
    Field<Ref<SceneObject>> secretRootObj{"secretRootObj"};
    Handlers<&UIFishingAreaRecordFishCell::OnClickMe> handlers;
};

/// The fish that the player has caught in each area.
class UIFishingAreaRecordWindow final : public FieldWindow {
public:
    void Setup();
    void OnClickFullLibraryWindow();

private:
    void OnAppear() override;
    // Ends the request with the window, so that an answer which comes later is ignored.
    void OnDisappear() override { request.End(); }
    void OnRecvFhisingLibrary(const A2C_response_fishing_record& answer);
    void OnChangeArea(const FishAreaRecordAreaViewData& area);

    Field<Ref<CarouselTableView>> areaTableView{"areaTableView"}, fishTableView{"fishTableView"};
    Field<Template<UIFishingAreaRecordAreaCell>> areaCellPrefab{"areaCellPrefab"};
    Field<Template<UIFishingAreaRecordFishCell>> fishCellPrefab{"fishCellPrefab"};
    Field<Ref<RewardRow>> completeRewards{"completeRewards"};
    Field<Ref<SceneObject>> allCompletedRootSprite{"allCompletedRootSprite"}, nothingCaught{"nothingCaught"};
    Handlers<&UIFishingAreaRecordWindow::OnClickFullLibraryWindow> handlers;

    PendingRequest request;
    // Kept for the info window, which a tap on a caught fish opens.
    std::vector<fishing_fish_record_struct> records;
    // The area whose fish are listed. Null from Setup until an answer with at least one area
    // arrives.
    Row<FishAreaData> selected;
    CarouselList<UIFishingAreaRecordAreaCell, FishAreaRecordAreaViewData> areaCells;
    CarouselList<UIFishingAreaRecordFishCell, FishAreaRecordFishViewData> fishCells;
};

} // namespace yondel
