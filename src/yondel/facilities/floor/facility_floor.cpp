/*
 * Builds the floor that the editor displays and keeps it in step with the server's list of
 * installed facilities. UpdateRequiredYondelData has to succeed first, because SetupGround derives
 * the model id from its rows. From there control runs through OnGroundLoadEnd and SetupBlockList
 * to UpdateFacilityList, or straight to SetupBlockList when the present ground can stay. The
 * camera's view must exist by then, since the ground, blocks and facilities are added to it.
 */
#include "yondel/facilities/floor/facility_floor.h"

#include "characters/menu_models/ui_model_view.h"
#include "characters/models/materials/chara_material_control.h"
#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "engine/log.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "field/presentation/model_light_component.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "yondel/facilities/figures/beast_floor.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/parts/ui_yondel_facility_object_parts_info.h"
#include "yondel/parts/yondel_inventory_info.h"

namespace yondel {

using Block = FacilityGrid::Block;

// Both callbacks capture this, so the marks must keep their address; BlockDataList is a std::list
// and builds them in place.
FacilityFloor::BlockMarks::BlockMarks(SceneObject& object, GridPlace place)
    : BlockObject(&object), place(place),
      BlockEffect(EffectID::YondelFacilityEditBlock, "BlockEffect",
          [this](EffectController& effect) { FacilityLinkEffect::Hang(effect, *BlockObject); }),
      CloseEffect(EffectID::YondelFacilityCloseBlock, "CloseEffect",
          [this](EffectController& effect) { FacilityLinkEffect::Hang(effect, *BlockObject); })
{
}

FacilityFloor::BlockMarks::~BlockMarks()
{
    BlockEffect.Delete();
    CloseEffect.Delete();
    UIUtility::DeleteObject(BlockObject);
}

FacilityFloor::FacilityFloor(UIYondelFacilityEdit& editor)
    : editor(editor), FloorModelUpdateEffect(EffectID::YondelFacilityReform, "FloorModelUpdateEffect",
                          [this](EffectController& effect) {
                              // Copying the place instead of parenting the effect to the ground
                              // lets it outlive GroundObject, which OnGroundLoadEnd destroys.
                              if (!GroundObject) return;
                              effect.transform.SetPosition(GroundObject->transform.Position());
                              effect.transform.SetRotation(GroundObject->transform.Rotation());
                              SetLayerRecursively(effect.object, GroundObject->layer);
                          }),
      GroundModelLoader(editor, 0x80000040, [this](std::uint32_t, SceneObject& model) { OnGroundLoadEnd(model); }),
      FacilityModelLoader(editor, 0x80000041, [this](std::uint32_t serial, SceneObject& model) {
          // If the facility has been removed by DeleteAll, nothing owns the model, so it is
          // destroyed here.
          if (const auto found = ObjectDataDic.find(serial); found != ObjectDataDic.end())
              found->second.OnLoadModel(model);
          else
              UIUtility::DeleteObject(&model);
      })
{
}

bool FacilityFloor::UpdateRequiredYondelData()
{
    auto* self = OwnPlayer();
    const auto body = self ? FieldManager::YondelBodyInfo() : nullptr;
    const auto level = body ? self->YondelLevelData() : nullptr;
    if (!level) return false;
    const auto model = YondelModelTableHelper::GetYondelModelData(body->ItemCode, level->level);
    const auto floors = FindOrEmpty(Master().YondelFacilityBlockTable, level->facilityBlockTableCode);
    if (!model || floors.empty()) {
        Log(LogKind::Warning, Format("the yondel {0} has no floors at level {1}", body->ItemCode, level->level));
        return false;
    }
    BodyData = body->Data();
    YondelLevelData = level;
    YondelModelData = model;
    YondelFloorData = floors;
    // The new rows may lack the selected floor. At first displayFloor is 0, which becomes the
    // table's first floor unless a floor 0 exists.
    ChooseFloor(displayFloor);
    return true;
}

void FacilityFloor::ChooseFloor(std::uint32_t floor)
{
    // The beast floor exists without having blocks.
    const bool exists = floor == BeastFloorNumber || Find(YondelFloorData, floor) || YondelFloorData.empty();
    displayFloor = exists ? floor : YondelFloorData.begin()->key;
}

void FacilityFloor::ChangeFloor(std::uint32_t requestFloor)
{
    const std::uint32_t before = displayFloor;
    ChooseFloor(requestFloor);
    // A request can fall back to the floor already shown: if floor 1 is the first one and
    // displayed, asking for a missing floor 7 ends here and rebuilds nothing.
    if (displayFloor == before) return;
    SetupGround();
    if (before == BeastFloorNumber) editor.beasts->OnLeaveBeastFloor();
}

void FacilityFloor::ChangeFloorToFacilityExist(std::uint32_t facilitySerial)
{
    // An entry with floor 0 is treated as standing nowhere, so the player gets the dialog instead.
    for (const yondel_facility_struct& facility : YondelFacilityInstallModel::GetInstalledFacilityList())
        if (facility.serial == facilitySerial && facility.grid.floor != 0) return ChangeFloor(facility.grid.floor);
    Tell("DIC_YONDEL_FACILITY_REINSTALL_MAP", {.then = WhileAlive(editor, [this] { editor.OnClickInventoryOpen(); })});
}

void FacilityFloor::UpdateFloorInfo()
{
    bool up = false, down = false;
    for (const auto& [floor, rows] : YondelFloorData) {
        // With floors 1 to 3 and floor 2 displayed, both buttons show; on floor 3 only the down
        // button does. On the beast floor the buttons and the label are hidden.
        if (floor == BeastFloorNumber || IsDisplayingBeastFloor()) continue;
        up = up || floor > displayFloor;
        down = down || floor < displayFloor;
    }
    UIUtility::SetActive(editor.upFloorButton, up);
    UIUtility::SetActive(editor.downFloorButton, down);
    UIUtility::SetActive(editor.floorLabel, up || down);
    SetTextKey(editor.floorLabel, "DIC_YONDEL_FACILITY_FLOOR_FORMAT", displayFloor);
    UIUtility::SetActive(editor.beastFloorSprite, !IsDisplayingBeastFloor());
    UIUtility::SetActive(editor.normalFloorSprite, IsDisplayingBeastFloor());
}

std::uint32_t FacilityFloor::GroundModelId() const
{
    // Floor 1 uses facilityFieldModel itself, floor 3 the id two higher. std::max makes floor 0
    // share the id of floor 1 instead of going one below it.
    return YondelModelData->facilityFieldModel + std::max(displayFloor, 1u) - 1;
}

void FacilityFloor::SetupGround()
{
    UpdateFloorInfo();
    // A routine left from an earlier request could find the loader idle and hasGroundArrived still
    // false, and would then put a bare ground in place of the one being kept.
    replacement.Stop();
    if (GameSettingsHelper::YondelFacilityUseFacilityCache && GroundObject && GroundModelId() == displayGroundModelId) {
        // The player may have returned before another floor's ground had loaded; that one must not
        // replace this ground.
        GroundModelLoader.Clear();
        return SetupBlockList();
    }
    // Reset before the request, so that a model delivered during the call still counts as arrived.
    hasGroundArrived = false;
    GroundModelLoader->LoadYondelFacility(0, GroundModelId());
    replacement = editor.StartRoutine(ReplaceMissingGround());
}

Routine FacilityFloor::ReplaceMissingGround()
{
    co_await Until([this] { return !GroundModelLoader->IsLoading(0); });
    if (hasGroundArrived) co_return;
    SceneObject& bare = editor.object.GetScene().Create("BareGround");
    bare.GetScene().Create("Center", &bare.transform);
    OnGroundLoadEnd(bare);
    // OnGroundLoadEnd has just stored the wanted id, so this has to come after it; otherwise
    // SetupGround could keep the bare ground as if it were the real one.
    displayGroundModelId = 0; // the model is requested again at the next opportunity
}

SceneObject& FacilityFloor::AddToView(std::string name)
{
    SceneObject& made = editor.object.GetScene().Create(std::move(name));
    editor.camera->View()->AddModel(made);
    return made;
}

void FacilityFloor::OnGroundLoadEnd(SceneObject& model)
{
    hasGroundArrived = true;
    UIUtility::DeleteObject(std::exchange(GroundObject, nullptr));
    Transform* center = model.transform.Find("Center");
    if (!center) {
        Log(LogKind::Warning, Format("the ground {0} has no centre", GroundModelId()));
        return UIUtility::DeleteObject(&model);
    }
    GroundObject = &AddToView("Ground");
    GroundModelObject = &model;
    displayGroundModelId = GroundModelId();
    model.transform.SetParent(&GroundObject->transform, false);
    SetCharacterLayerRecursively(model, GroundObject->layer);
    editor.camera->SetCenter(*center);
    editor.OnLoadGround(model);
    SetupBlockList();
}

void FacilityFloor::SetupBlockList()
{
    const FacilityGrid before = std::exchange(grid, FacilityGrid(FindOrEmpty(YondelFloorData, displayFloor)));
    // At the first build gridFloor is empty, which never counts as the same floor. Blocks are only
    // compared with an earlier grid of the same floor, but the request to release them is used up
    // either way.
    const bool isSameFloor = std::exchange(gridFloor, displayFloor) == displayFloor,
               isReleasing = std::exchange(isReleasingBlocks, false) && isSameFloor;
    const bool hasNoBlocks = grid.Size() == 0 && !YondelFloorData.empty(); // true for the beast floor
    // The beast floor has no blocks, so it borrows the width of the first floor for its collider
    // and for Extent.
    extent = hasNoBlocks ? FacilityGrid(YondelFloorData.begin()->value).Size() : grid.Size();

    // The top of the collider is the plane of the blocks.
    auto& ground = GroundObject->Need<BoxCollider>();
    // Five extra units leave a margin of 2.5 on each side: a floor of five blocks gets a collider
    // 10 wide.
    const auto side = static_cast<float>(extent + 5);
    ground.size = Vec3(side, 1, side);
    ground.center = Vec3(0, -0.5f, 0);
    ground.Changed();

    BlockDataList.clear();
    for (const GridPlace place : grid.Places()) {
        BlockMarks& marks = BlockDataList.emplace_back(AddToView(Format("Block{0}_{1}", place.x, place.y)), place);
        marks.BlockObject->transform.SetLocalPosition(grid.CenterOf({place, 1}));
        // A block that went from Closed or Plain to Open is released with an effect. One that was
        // Missing before looks open at once.
        marks.IsReleasingBlock = isReleasing && grid.At(place) == Block::Open && before.At(place) != Block::Open &&
                                 before.At(place) != Block::Missing;
        marks.CloseEffect.Show(marks.IsReleasingBlock || grid.At(place) == Block::Closed);
        if (marks.IsReleasingBlock) marks.CloseEffect.KickTrigger(2);
    }
    if (auto* light = editor.camera->View()->ModelRootTransform().object.Get<ModelLightComponent>())
        light->charaMaterialControlType = CharaMaterialControlType::UI_YondelFacility;
    UpdateFacilityList();
}

void FacilityFloor::ShowPlacementMarks(bool show)
{
    for (BlockMarks& marks : BlockDataList) marks.BlockEffect.Show(show && grid.At(marks.place) == Block::Open);
}

void FacilityFloor::OnFinishLevelupProduction()
{
    isReleasingBlocks = false;
    // Only blocks being released lose the effect; those that are Closed keep it.
    for (BlockMarks& marks : BlockDataList)
        if (std::exchange(marks.IsReleasingBlock, false)) marks.CloseEffect.Show(false);
}

void FacilityFloor::OpenFloorModelUpdateEffect()
{
    FloorModelUpdateEffect.Delete();
    FloorModelUpdateEffect.Show(true);
}

FacilityObjectData* FacilityFloor::FindInstalled(std::uint32_t serial) const
{
    const auto found = std::ranges::find(ObjectInstallList, serial, &FacilityObjectData::SerialCode);
    return found == ObjectInstallList.end() ? nullptr : *found;
}

FacilityObjectData* FacilityFloor::FindInstalled(FacilityEffect effect) const
{
    const auto found = std::ranges::find(ObjectInstallList, effect, &FacilityObjectData::EffectType);
    return found == ObjectInstallList.end() ? nullptr : *found;
}

FacilityObjectData* FacilityFloor::FacilityAt(GridPlace block) const
{
    for (FacilityObjectData* facility : ObjectInstallList)
        if (facility->Square().Contains(block)) return facility;
    return nullptr;
}

std::vector<GridSquare> FacilityFloor::Taken(const FacilityObjectData* except) const
{
    std::vector<GridSquare> squares;
    for (const FacilityObjectData* facility : ObjectInstallList)
        if (facility != except) squares.push_back(facility->Square());
    return squares;
}

FacilityObjectData& FacilityFloor::ObjectOfSerial(std::uint32_t serial, int balloonDepth)
{
    if (const auto found = ObjectDataDic.find(serial); found != ObjectDataDic.end()) return found->second;
    auto& overlay = editor.MakeOverlay(editor.ObjectPartsTemplate);
    overlay.AddBalloonDepth(balloonDepth);
    // Map nodes keep their address, so ObjectInstallList and the facility's own callbacks can
    // point to the object until DeleteAll erases it.
    return ObjectDataDic.try_emplace(serial, serial, AddToView(Format("Facility{0}", serial)), overlay, grid)
        .first->second;
}

void FacilityFloor::NeedModel(const FacilityObjectData& facility)
{
    // MasterData is empty until the facility has been set up, and SetModel clears FacilityModel
    // when the model changes, so this requests first and changed models alike.
    if (facility.MasterData && !facility.FacilityModel)
        FacilityModelLoader->LoadYondelFacility(facility.SerialCode, facility.MasterData->facilityModel);
}

void FacilityFloor::UpdateFacilityList()
{
    if (!IsReady()) return;
    const int balloonSprites =
        GameSettingsHelper::Read_Num<int>("YONDEL_FACILITY_NUMBER_OF_CONSTITUTE_BALLOON_SPRITE", 0, "0");
    int balloonDepth = 0;
    // Starts with everything shown so far; the loop strikes out what is still on this floor, and
    // the rest goes dormant below.
    std::vector<FacilityObjectData*> leftovers = std::exchange(ObjectInstallList, {});
    for (const yondel_facility_struct& entry : YondelFacilityInstallModel::GetInstalledFacilityList()) {
        if (entry.grid.floor != displayFloor) continue;
        // Has to be asked before ObjectOfSerial, which adds the entry.
        const bool isNew = !ObjectDataDic.contains(entry.serial);
        FacilityObjectData& facility = ObjectOfSerial(entry.serial, balloonDepth);
        if (isNew) balloonDepth += balloonSprites;
        facility.Set(entry);
        NeedModel(facility);
        std::erase(leftovers, &facility);
        ObjectInstallList.push_back(&facility);
    }
    for (FacilityObjectData* facility : leftovers) {
        if (facility == editor.SelectedFacilityObject()) editor.SetSelectedFacilityObject(nullptr);
        facility->Dormancy();
    }
    editor.OnFacilityListUpdated();
}

void FacilityFloor::DeleteAll()
{
    ObjectInstallList.clear();
    ObjectDataDic.clear();
    BlockDataList.clear();
    // Lets the next build count as a new floor, so its blocks are not compared with the old grid.
    gridFloor.reset();
    UIUtility::DeleteObject(std::exchange(GroundObject, nullptr));
}

} // namespace yondel
