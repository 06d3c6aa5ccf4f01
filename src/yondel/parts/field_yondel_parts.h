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

/// Builds the parts of a yondel in the field, in a cutscene or in a menu. One without a row or a model is left out.
class FieldYondelParts final : public YondelPartsCharacter {
public:
    using Parts = std::vector<Ref<YondelPartsFieldData>>;
    using OnMade = std::function<void(YondelPartsFieldData&)>;

    /// With `invisibleIgnore` also those that the player has made invisible.
    FieldYondelParts(
        std::vector<equip_yondel_parts_struct> partsInfos, YondelFieldData& yondelFieldData, bool invisibleIgnore);
    std::shared_ptr<ActionBase> CreateCharacterAction() override;

    Routine PreloadYondelPartsAsync() const;
    static Routine PreloadYondelPartsAsync(Shared<YondelPartsInventoryInfo> part);
    /// What the yondel has already is used again or destroyed; the caller gives it the new list.
    Parts MakeYondelParts(bool makeParts, const OnMade& onMade = {});
    /// One that is on no yondel yet.
    static Ref<YondelPartsFieldData> MakeYondelParts(const YondelPartsInventoryInfo& part, const OnMade& onMade);

    /// Loads what MakeCutsceneYondelParts needs.
    Routine MakeCutsceneYondelPartsAsync() const { return PreloadYondelPartsAsync(); }
    /// The invisible ones, too. Weapons turn with the head.
    Parts MakeCutsceneYondelParts();

private:
    YondelPartsFieldData* MakeNew(const equip_yondel_parts_struct& equipped);
    /// Under the yondel; answers the part's bone, without which it stays where it is.
    Transform* Hang(YondelPartsFieldData& part) const;
    void SetPartsPosition(YondelPartsFieldData& part) const;
    void SetCutscenePartsPosition(YondelPartsFieldData& part) const;

    std::vector<equip_yondel_parts_struct> partsInfos;
    Ref<YondelFieldData> yondelFieldData;
    bool invisibleIgnore;
};

} // namespace yondel
