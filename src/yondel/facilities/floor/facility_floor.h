#pragma once
#include "yondel/facilities/floor/facility_object_data.h"
#include "yondel/facilities/model_loads.h"

#include <list>

namespace yondel {

class UIYondelFacilityEdit;

/// The floor that the editor shows: its ground, its blocks, and the facilities on them as the server has told.
class FacilityFloor {
public:
    static constexpr std::uint32_t BeastFloorNumber = 10;

    explicit FacilityFloor(UIYondelFacilityEdit& editor);

    /// False, and nothing changes, when the player's yondel or one of its rows is missing.
    bool UpdateRequiredYondelData();
    Row<YondelLevelTableData> YondelLevelData;
    Row<YondelTableData> BodyData;

    std::uint32_t DisplayFloor() const { return displayFloor; }
    bool IsDisplayingBeastFloor() const { return displayFloor == BeastFloorNumber; }
    /// Without showing it yet. One that the yondel doesn't have becomes its first.
    void ChooseFloor(std::uint32_t floor);
    void ChangeFloor(std::uint32_t requestFloor);
    void ChangeFloorToFacilityExist(std::uint32_t facilitySerial);
    /// Controls, ground, blocks and facilities. A new ground takes the place of the old one when it has come.
    void SetupGround();
    /// Ground and blocks are those of the floor that is to be shown.
    bool IsReady() const { return GroundObject && gridFloor == displayFloor; }
    Ref<SceneObject> GroundObject, GroundModelObject;
    const FacilityGrid& Grid() const { return grid; }
    /// In blocks from side to side, also where there are none.
    int Extent() const { return extent; }
    void ShowPlacementMarks(bool show);
    /// The ground is set up for a new level: the blocks that it has opened look closed until the production is over.
    bool isReleasingBlocks = false;
    void OnFinishLevelupProduction();

    // Over the whole floor, while its model is replaced.
    static constexpr float floorLevelUpEffectOpenTime = 3, floorLevelUpEffectCloseTime = 0.5f;
    void OpenFloorModelUpdateEffect();
    void KickFloorModelUpdateEffectTrigger() { FloorModelUpdateEffect.KickTrigger(2); }
    void DeleteFloorModelUpdateEffect() { FloorModelUpdateEffect.Delete(); }

    /// Those that cover blocks of this floor; one that is being moved doesn't.
    std::vector<FacilityObjectData*> ObjectInstallList;
    FacilityObjectData* FindInstalled(std::uint32_t serial) const;
    FacilityObjectData* FindInstalled(FacilityEffect effect) const;
    FacilityObjectData* FacilityAt(GridPlace block) const;
    /// The squares of all but this one.
    std::vector<GridSquare> Taken(const FacilityObjectData* except = nullptr) const;
    bool CanInstalled(const GridSquare& square, const FacilityObjectData& mover) const
    {
        return grid.CanInstalled(square, Taken(&mover));
    }
    /// Made when it is first needed.
    FacilityObjectData& ObjectOfSerial(std::uint32_t serial, int balloonDepth = 0);
    void NeedModel(const FacilityObjectData& facility);
    void UpdateFacilityList();

    void DeleteAll();

private:
    struct BlockMarks {
        BlockMarks(SceneObject& object, GridPlace place);
        ~BlockMarks();
        Ref<SceneObject> BlockObject;
        GridPlace place;
        FacilityLinkEffect BlockEffect, CloseEffect;
        bool IsReleasingBlock = false;
    };

    void UpdateFloorInfo();
    void OnGroundLoadEnd(SceneObject& model);
    void SetupBlockList();
    std::uint32_t GroundModelId() const;
    SceneObject& AddToView(std::string name);

    UIYondelFacilityEdit& editor;
    Row<YondelModelTableData> YondelModelData;
    Table<std::uint32_t, FacilityGrid::Rows> YondelFloorData;
    std::uint32_t displayFloor = 0, displayGroundModelId = 0;
    std::optional<std::uint32_t> gridFloor;
    FacilityGrid grid;
    int extent = 0;
    std::list<BlockMarks> BlockDataList;
    std::map<std::uint32_t, FacilityObjectData> ObjectDataDic;
    FacilityLinkEffect FloorModelUpdateEffect;
    ModelLoads GroundModelLoader, FacilityModelLoader;
};

} // namespace yondel
