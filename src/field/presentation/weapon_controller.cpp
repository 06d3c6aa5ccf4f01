/*
 * Copies the world position and rotation of a socket to a weapon in each late update, and at once
 * when the socket is changed.
 */
#include "field/presentation/weapon_controller.h"

namespace yondel {

void AttachWeaponController::SetParent(Transform* attachSocket, float scale)
{
    weaponAttachSocket = attachSocket;
    transform.SetLocalScale(Vec3(scale));
    UpdateTransform();
}

void AttachWeaponController::ChangeParent(Transform* attachSocket, Vec3 rotation, Vec3 position)
{
    weaponAttachSocket = attachSocket;
    // The offset goes to the child, because UpdateTransform overwrites the weapon's own position
    // and rotation.
    if (transform.Count() > 0) {
        transform.Child(0).SetLocalAngles(rotation);
        transform.Child(0).SetLocalPosition(position);
    }
    UpdateTransform();
}

void AttachWeaponController::UpdateTransform()
{
    if (!weaponAttachSocket) return;
    transform.SetPosition(weaponAttachSocket->Position());
    transform.SetRotation(weaponAttachSocket->Rotation());
}

} // namespace yondel
