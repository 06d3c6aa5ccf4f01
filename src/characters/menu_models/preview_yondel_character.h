#pragma once
#include "characters/models/yondel/yondel_character.h"
#include "protocol/structs.h"

namespace yondel {

class UIModelView;

/// A yondel for menus, with its cover and all its parts. The player can touch the parts.
class PreviewYondelCharacter final : public YondelCharacter {
public:
    using Parts = std::vector<equip_yondel_parts_struct>;
    static constexpr const char* PreviewActionPath = "Action/ACT_YONDEL_PREVIEW";

    PreviewYondelCharacter(const YondelModelData& modelData, std::string addActionPath)
        : YondelCharacter(modelData), ActionPath(std::move(addActionPath))
    {
    }
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    void SetupObjectComponent(SceneObject& yondel) override;

    Routine MakeYondelCharacter(
        std::uint32_t objectId, std::uint64_t coverCode, Parts partsStructs, OnModelLoaded onLoadEnd);
    /// Adds missing parts to the yondel in the view. Calls back only if any were missing.
    static void RepairYondelCharacter(
        UIModelView& yondelView, std::uint32_t objectId, const Parts& partsStructs, const OnModelLoaded& onLoadEnd);
    static std::string CreateYondelObjectName(std::uint32_t objectId);

private:
    std::string ActionPath;
};

} // namespace yondel
