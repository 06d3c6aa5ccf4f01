#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelObjectData;

/// Attaches a limb or a weapon, which is a separate object, to a socket of its monster's model.
class MobPartObjectController final : public YondelBehaviour {
public:
    static constexpr std::uint32_t cWeaponPartIndex = 90; // parts from this index on are weapons

    /// If `socketIndex` is 0, the part's own index is used.
    void SetPart(YondelObjectData& objectData, std::uint32_t partsIndex, std::uint32_t socketIndex);
    void SetParent(YondelObjectData* parentObjectData);
    bool IsWeaponType() const { return PartsIndex >= cWeaponPartIndex; }
    /// Called when the model of the part or of its monster has changed.
    void OnResetModel();
    void OnCreateRangeSwitchMobModel() { OnResetModel(); }
    /// Attaches the part once both models exist.
    void Refrection();

    Ref<YondelObjectData> ObjectData, ParentObjectData;
    Ref<Transform> Socket;
    std::uint32_t PartsIndex = 0, SocketIndex = 0;

private:
    void OnUpdate() override;
};

} // namespace yondel
