#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "protocol/structs.h"

#include "engine/routine.h"

namespace yondel {

class YondelFieldData;
class YondelPartsFieldData;
class YondelPartsInventoryInfo;

/// Builds the parts of a yondel in the field or in a menu.
class FieldYondelParts {
public:
    /// With `invisibleIgnore` also those that the player has made invisible.
    FieldYondelParts(
        std::vector<equip_yondel_parts_struct> partsInfos, YondelFieldData& yondelFieldData, bool invisibleIgnore);

    Routine PreloadYondelPartsAsync();
    static Routine PreloadYondelPartsAsync(Shared<YondelPartsInventoryInfo> part);
    /// Those that the yondel has already stay.
    std::vector<Ref<YondelPartsFieldData>> MakeYondelParts(
        bool isUI = false, const std::function<void(YondelPartsFieldData&)>& onMade = {});
    std::vector<Ref<YondelPartsFieldData>> MakeCutsceneYondelParts();
    static std::string CreateYondelPartObjectName(std::uint32_t serial)
    {
        return "YondelParts_" + std::to_string(serial);
    }
    static Ref<YondelPartsFieldData> MakeYondelParts(
        const YondelPartsInventoryInfo& part, const std::function<void(YondelPartsFieldData&)>& onMade);
};

} // namespace yondel
