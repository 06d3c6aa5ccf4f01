#pragma once
#include "characters/models/yondel/yondel_character.h"
#include "protocol/structs.h"

namespace yondel {

class UIModelView;

/// A yondel in a menu, with its cover and all its parts, which the player can touch there.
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
    /// Gives the one that is shown the parts that it lacks. When it lacks none, nobody is called back.
    static void RepairYondelCharacter(
        UIModelView& yondelView, std::uint32_t objectId, const Parts& partsStructs, const OnModelLoaded& onLoadEnd);
    static std::string CreateYondelObjectName(std::uint32_t objectId);

private:
    std::string ActionPath;
};

} // namespace yondel
