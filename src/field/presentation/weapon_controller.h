#pragma once
#include "core/ui_utility.h"

namespace yondel {

/// Tells that an object is a character's weapon, and in which slot.
class WeaponController : public Component {
public:
    Field<SlotSwitchType> SwitchType{"SwitchType"};
    Field<std::uint32_t> ModelId{"ModelId"};
};

/// A weapon that follows its socket without being a child of it.
class AttachWeaponController final : public WeaponController {
public:
    static constexpr int order = 10; // updated after the components that turn bones late in the frame
    void SetParent(Transform* attachSocket, float scale);
    /// `rotation` and `position` move the weapon's first child relative to the socket.
    void ChangeParent(Transform* attachSocket, Vec3 rotation, Vec3 position);
    void UpdateTransform();
    void OnLateUpdate() override { UpdateTransform(); }

private:
    Field<Ref<Transform>> weaponAttachSocket{"weaponAttachSocket"};
};

} // namespace yondel
