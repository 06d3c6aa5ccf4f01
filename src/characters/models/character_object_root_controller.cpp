/*
 * Keeps one child object per group and puts characters below it, so that switching this object
 * switches the group. Access goes through Root, which creates a missing object. A separate
 * component passes the outline distances to the materials.
 */
#include "characters/models/character_object_root_controller.h"

#include "field/presentation/model_light_component.h"

#include "engine/graphics/material.h"
#include "engine/scene.h"

namespace yondel {

CharacterObjectRootController& CharacterObjectRootController::AddCharacterObjectRootController(SceneObject& obj)
{
    obj.Need<ModelLightComponent>();
    return obj.Need<CharacterObjectRootController>();
}

void CharacterObjectRootController::OnCreate()
{
    for (int group = 0; group < GroupCount; ++group) Root(Group(group));
}

SceneObject& CharacterObjectRootController::Root(Group group)
{
    // Indexed by Group, so the order must match the enum: 2 is Mobs and "MobRoot".
    constexpr const char* names[GroupCount] = {
        "SelfRoot", "PlayerRoot", "MobRoot", "TalkNpcRoot", "YondelRoot", "ServantRoot", "GimmickRoot", "RaidRoot"};
    if (!roots[group]) roots[group] = &object.GetScene().Create(names[group], &transform);
    return *roots[group];
}

void CharacterObjectRootController::AddObject(SceneObject& child, Group group)
{
    // Read before the change of parent and restored after it, so that the local scale stays the
    // same whatever SetParent does to it.
    const Vec3 scale = child.transform.LocalScale();
    child.transform.SetParent(&Root(group).transform);
    child.transform.SetLocalScale(scale);
    // This also activates an inactive child if the group is shown.
    child.SetActive(Root(group).Active());
}

void CharacterObjectRootController::VisibleObjects(Group group, bool isVisible) { Root(group).SetActive(isVisible); }

void CharacterEdgeController::OnEnable()
{
    // The fields are read only here, so a later change to them waits for the next OnEnable.
    Material::Global().Set(Property("_EdgeNear"), float{CharactorEdgeNear});
    Material::Global().Set(Property("_EdgeFar"), float{CharactorEdgeFar});
}

} // namespace yondel
