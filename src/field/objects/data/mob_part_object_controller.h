#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelObjectData;

/// Binds a limb or a weapon, which is an object of its own, to a socket of its monster's model.
class MobPartObjectController final : public YondelBehaviour {
public:
    static constexpr std::uint32_t cWeaponPartIndex = 90; // from here on they are weapons

    /// Without a socket's number the part's own counts.
    void SetPart(YondelObjectData& objectData, std::uint32_t partsIndex, std::uint32_t socketIndex);
    void SetParent(YondelObjectData* parentObjectData);
    bool IsWeaponType() const { return PartsIndex >= cWeaponPartIndex; }
    /// One of the two models is another one now.
    void OnResetModel();
    void OnCreateRangeSwitchMobModel() { OnResetModel(); }
    /// Binds it, once both have a model.
    void Refrection();

    Ref<YondelObjectData> ObjectData, ParentObjectData;
    Ref<Transform> Socket;
    std::uint32_t PartsIndex = 0, SocketIndex = 0;

private:
    void OnUpdate() override;
};

} // namespace yondel
