#pragma once
#include "core/shared.h"
#include "protocol/structs.h"
#include "yondel/parts/yondel_parts_character.h"

namespace yondel {

class YondelFieldData;
class YondelPartsFieldData;
class YondelPartsInventoryInfo;

struct FieldYondelPartsAction : YondelPartsAction {
    explicit FieldYondelPartsAction(const YondelPartsModelData& modelData) : YondelPartsAction(modelData)
    {
        AddFile(FieldYondelAction::ActionDataFilePath);
    }
};

struct FieldYondelPartsActionLoader final : FieldYondelPartsAction {
    explicit FieldYondelPartsActionLoader(const YondelPartsModelData& modelData) : FieldYondelPartsAction(modelData)
    {
        ReadForItself(modelData.PersonCode);
    }
};

/// Builds the parts of a yondel in the field, in a cutscene or in a menu. Parts without master data or a model are left
/// out.
class FieldYondelParts final : public YondelPartsCharacter {
public:
    using Parts = std::vector<Ref<YondelPartsFieldData>>;
    using OnMade = std::function<void(YondelPartsFieldData&)>;

    /// With `invisibleIgnore`, parts that the player has hidden are built as well.
    FieldYondelParts(
        std::vector<equip_yondel_parts_struct> partsInfos, YondelFieldData& yondelFieldData, bool invisibleIgnore);
    std::shared_ptr<ActionBase> CreateCharacterAction() override;

    Routine PreloadYondelPartsAsync() const { return PreloadYondelPartsAsync(partsInfos); }
    static Routine PreloadYondelPartsAsync(const std::vector<equip_yondel_parts_struct>& parts);
    static Routine PreloadYondelPartsAsync(Shared<YondelPartsInventoryInfo> part);
    /// Parts that the yondel has already are reused or destroyed. The caller has to store the returned list in the
    /// yondel.
    Parts MakeYondelParts(bool makeParts, const OnMade& onMade = {});
    /// Builds a part that isn't on a yondel yet.
    static Ref<YondelPartsFieldData> MakeYondelParts(const YondelPartsInventoryInfo& part, const OnMade& onMade);

    /// Loads what MakeCutsceneYondelParts needs.
    Routine MakeCutsceneYondelPartsAsync() const { return PreloadYondelPartsAsync(); }
    /// Includes hidden parts. Weapons turn with the yondel's head.
    Parts MakeCutsceneYondelParts();

private:
    YondelPartsFieldData* MakeNew(const equip_yondel_parts_struct& equipped);
    /// Makes the part a child of the yondel and returns the part's bone. Without the bone, the part stays where it is.
    Transform* Hang(YondelPartsFieldData& part) const;
    void SetPartsPosition(YondelPartsFieldData& part) const;
    void SetCutscenePartsPosition(YondelPartsFieldData& part) const;

    std::vector<equip_yondel_parts_struct> partsInfos;
    Ref<YondelFieldData> yondelFieldData;
    bool invisibleIgnore;
};

} // namespace yondel
