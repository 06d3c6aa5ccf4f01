#include "yondel/parts/field_yondel_parts.h"

#include "engine/log.h"

namespace yondel {

namespace {
Routine Nothing() { co_return; }
} // namespace

FieldYondelParts::FieldYondelParts(std::vector<equip_yondel_parts_struct>, YondelFieldData&, bool) {}
Routine FieldYondelParts::PreloadYondelPartsAsync() { NOT_BUILT_YET(Nothing()); }
Routine FieldYondelParts::PreloadYondelPartsAsync(Shared<YondelPartsInventoryInfo>) { NOT_BUILT_YET(Nothing()); }
std::vector<Ref<YondelPartsFieldData>> FieldYondelParts::MakeYondelParts(
    bool, const std::function<void(YondelPartsFieldData&)>&)
{
    NOT_BUILT_YET({});
}

std::vector<Ref<YondelPartsFieldData>> FieldYondelParts::MakeCutsceneYondelParts() { NOT_BUILT_YET({}); }
Ref<YondelPartsFieldData> FieldYondelParts::MakeYondelParts(
    const YondelPartsInventoryInfo&, const std::function<void(YondelPartsFieldData&)>&)
{
    NOT_BUILT_YET(nullptr);
}

} // namespace yondel
