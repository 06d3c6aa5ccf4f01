#pragma once
#include "yondel/facilities/floor/facility_object_data.h"
#include "yondel/facilities/model_loads.h"

#include <list>

namespace yondel {

class UIYondelFacilityEdit;

/// The floor that the editor shows: its ground, its blocks, and the facilities on them as sent by the server.
class FacilityFloor {
public:
    static constexpr std::uint32_t BeastFloorNumber = 10;

    explicit FacilityFloor(UIYondelFacilityEdit& editor);

    /// Returns false and changes nothing if the player's yondel or one of its rows is missing.
    bool UpdateRequiredYondelData();
    Row<YondelLevelTableData> YondelLevelData;
    Row<YondelTableData> BodyData;

    std::uint32_t DisplayFloor() const { return displayFloor; }
    bool IsDisplayingBeastFloor() const { return displayFloor == BeastFloorNumber; }
    /// Selects a floor without showing it yet. If the yondel doesn't have this floor, the first one is selected.
    void ChooseFloor(std::uint32_t floor);
    void ChangeFloor(std::uint32_t requestFloor);
    void ChangeFloorToFacilityExist(std::uint32_t facilitySerial);
    /// Sets up the controls, ground, blocks and facilities. The old ground is replaced when the new one has loaded.
    void SetupGround();
    /// Whether the ground and blocks of the selected floor have been created.
    bool IsReady() const { return GroundObject && gridFloor == displayFloor; }
    Ref<SceneObject> GroundObject, GroundModelObject;
    const FacilityGrid& Grid() const { return grid; }
    /// The floor's width in blocks; also valid for the beast floor, which has none.
    int Extent() const { return extent; }
    void ShowPlacementMarks(bool show);
    /// Set until the ground has been rebuilt for a new level. The new blocks look closed until the presentation is
    /// over.
    bool isReleasingBlocks = false;
    void OnFinishLevelupProduction();

    // An effect that covers the whole floor while its model is being replaced.
    static constexpr float floorLevelUpEffectOpenTime = 3, floorLevelUpEffectCloseTime = 0.5f;
    void OpenFloorModelUpdateEffect();
    void KickFloorModelUpdateEffectTrigger() { FloorModelUpdateEffect.KickTrigger(2); }
    void DeleteFloorModelUpdateEffect() { FloorModelUpdateEffect.Delete(); }

    /// The facilities that occupy blocks on this floor, without one that is being moved.
    std::vector<FacilityObjectData*> ObjectInstallList;
    FacilityObjectData* FindInstalled(std::uint32_t serial) const;
    FacilityObjectData* FindInstalled(FacilityEffect effect) const;
    FacilityObjectData* FacilityAt(GridPlace block) const;
    /// The squares occupied by all facilities except this one.
    std::vector<GridSquare> Taken(const FacilityObjectData* except = nullptr) const;
    bool CanInstalled(const GridSquare& square, const FacilityObjectData& mover) const
    {
        return grid.CanInstalled(square, Taken(&mover));
    }
    /// Created at the first request.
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
    /// Lets the player use the facilities even if the content lacks the model of their floor.
    Routine ReplaceMissingGround();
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
    Running replacement;
    bool hasGroundArrived = false;
};

} // namespace yondel
