/*
 * Declares a plain data asset and has no logic of its own. The nested records group the values for
 * single nodes, the spring manager, the random window and the foot grounding, and the asset holds
 * them all by value. Each Field is given its own member name as a string, including spellings such
 * as HasColloder.
 */
#pragma once
#include "core/common.h"

#include "engine/field.h"

namespace yondel {

/// The physics settings of a character's skeleton, as the authors' tools store them.
struct CharaSkeletonSaveLoadAsset : Asset, Record {
    // The two flags are independent, so an entry can describe a collider, a bone, both or neither.
    struct Info : Record {
        Field<std::string> Name{"Name"};
        Field<bool> HasColloder{"HasColloder"}, HasBone{"HasBone"};
        Field<bool> Bone_IsUseEachBoneForceSettings{"Bone_IsUseEachBoneForceSettings"};
        Field<float> Collider_Radius{"Collider_Radius"}, Bone_Radius{"Bone_Radius"}, Bone_Threshold{"Bone_Threshold"},
            Bone_StiffnessForce{"Bone_StiffnessForce"}, Bone_DragForce{"Bone_DragForce"};
        Field<Vec3> Bone_SpringForce{"Bone_SpringForce", Vec3(0)};
        // Holds strings instead of references, so the asset doesn't depend on loaded objects.
        Field<std::vector<std::string>> Bone_Colliders{"Bone_Colliders"};
    };
    struct SpringManager : Record {
        Field<float> DynamicRatio{"DynamicRatio"}, StiffnessForce{"StiffnessForce"}, DragForce{"DragForce"};
        Field<std::vector<std::string>> SpringBones{"SpringBones"};
    };
    struct RandomWindow : Record {
        Field<bool> IsActive{"IsActive"};
        Field<Vec3> Direction{"Direction", Vec3(0)};
    };
    struct GrounderIK : Record {
        Field<float> maxStep{"maxStep"}, heightOffset{"heightOffset"}, footSpeed{"footSpeed"}, footRadius{"footRadius"},
            prediction{"prediction"}, footRotationWeight{"footRotationWeight"}, footRotationSpeed{"footRotationSpeed"},
            maxFootRotationAngle{"maxFootRotationAngle"}, pelvisSpeed{"pelvisSpeed"}, pelvisDamper{"pelvisDamper"},
            lowerPelvisWeight{"lowerPelvisWeight"}, liftPelvisWeight{"liftPelvisWeight"},
            rootSphereCastRadius{"rootSphereCastRadius"};
        Field<bool> rotateSolver{"rotateSolver"};
    };

    Field<std::vector<Info>> Children{"Children"};
    // The records below exist even when nothing was set in them, so these flags are needed to tell
    // a missing component from one whose values are zero.
    Field<bool> HasSpringManager{"HasSpringManager"}, HasRandomWindow{"HasRandomWindow"},
        HasGrounderIK{"HasGrounderIK"};
    Field<SpringManager> SpringMgr{"SpringMgr"};
    Field<RandomWindow> RandomWnd{"RandomWnd"};
    Field<GrounderIK> GroundIK{"GroundIK"};
};

} // namespace yondel
