/*
 * Hands out labels from one cache per kind of label. The Make methods look up the object, find a
 * label that is free and give it its new target; a label counts as free once its target or game
 * object is gone, so nothing here has to return it. Initialize and Finalize must name the same
 * caches.
 */
#include "field/objects/labels/field_labels.h"

#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/labels/ui_field_character_indicator.h"
#include "field/objects/labels/ui_field_character_info.h"
#include "items/notices/field_notices.h"
#include "modes/raids/field/ui_field_raid_character_info.h"

namespace yondel {
namespace {

/// Gives the object a free label, which is one without a target, even if it is still visible.
template <class T> void Attach(Active3DUIRoot::ActiveUICache<T>& cache, FieldObjectData* data)
{
    // GetFieldData's result arrives here unchecked, so this is where an unknown id ends without a
    // label.
    if (!data) return;
    if (T *label = cache.GetNext([](T*, T& candidate, int) { return !candidate.Target(); })) label->SetTarget(data);
}

} // namespace

void FieldLabels::Initialize()
{
    characters.LoadPrefab(ResourceID::FieldCharacterUI);
    yondels.LoadPrefab(ResourceID::FieldYondelUI);
    materials.LoadPrefab(ResourceID::FieldMaterialUI);
    raidBosses.LoadPrefab(ResourceID::FieldRaidCharacterUI);
    indicators.LoadPrefab(ResourceID::FieldCharacterIndicator);
}

void FieldLabels::Finalize()
{
    characters.Delete();
    yondels.Delete();
    materials.Delete();
    raidBosses.Delete();
    indicators.Delete();
}

void FieldLabels::MakeFieldCharacterUI(std::uint32_t objectId) { Attach(characters, field.GetFieldData(objectId)); }
void FieldLabels::MakeFieldRaidCharacterUI(std::uint32_t objectId) { Attach(raidBosses, field.GetFieldData(objectId)); }

void FieldLabels::MakeCharacterIndicator(std::uint32_t objectId)
{
    FieldObjectData* data = field.GetFieldData(objectId);
    // The lookup can fail, so the pointer is tested before the object is asked what it is.
    if (data && data->IsAnother() && !data->IsAvatarNpc()) Attach(indicators, data);
}

void FieldLabels::MakeFieldYhondelUI(YondelFieldData& yondel)
{
    const auto isIts = [&](auto*, const UIFieldYondelInfo& label, int) { return label.Target() == &yondel; };
    // With false, GetNext only searches for an existing label. A result means that this very
    // yondel is already labelled, and a second label would cover the first.
    if (!yondels.GetNext(isIts, false)) Attach(yondels, &yondel);
}

void FieldLabels::MakeFieldMaterialUI(const BlockRectInfo& rectInfo)
{
    // A label whose game object was destroyed is free again, even though it still holds the old
    // BlockRectInfo. A point that is rebuilt can thus take over its old label.
    const auto isFree = [](auto*, const UIFieldMaterialInfo& info, int) {
        return !info.RectInfo() || !info.RectInfo()->gameObj;
    };
    if (UIFieldMaterialInfo* info = materials.GetNext(isFree)) info->SetRectInfo(rectInfo);
}

void FieldLabels::UpdateFieldMaterialUI(const BlockRectInfo& rectInfo)
{
    // Labels are matched by game object, so rectInfo must hold the one given to
    // MakeFieldMaterialUI. Without a match nothing changes, and no label is made.
    const auto isIts = [&](auto*, const UIFieldMaterialInfo& info, int) {
        return info.RectInfo() && info.RectInfo()->gameObj == rectInfo.gameObj;
    };
    if (UIFieldMaterialInfo* info = materials.GetNext(isIts, false)) info->SetRectInfo(rectInfo);
}

void FieldLabels::RefreshNamePlates()
{
    for (const auto& plate : characters.ObjectList)
        if (plate) plate->SetSpecInfo();
}

void FieldManager::MakeFieldMaterialUI(const BlockRectInfo& rectInfo) { labels->MakeFieldMaterialUI(rectInfo); }
void FieldManager::UpdateFieldMaterialUI(const BlockRectInfo& rectInfo) { labels->UpdateFieldMaterialUI(rectInfo); }

} // namespace yondel
