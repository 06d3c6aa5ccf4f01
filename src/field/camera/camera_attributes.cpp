/*
 * Fills the camera settings from a map's attributes, looked up by key. The defaults in the
 * declarations are in place before a constructor's body runs, so a setting that the reader doesn't
 * write keeps its default. Most settings are floats and go through one table, while the control
 * type is matched by name and the rest are read one by one.
 */
#include "field/camera/camera_attributes.h"

#include "field/map/map_attribute_data_reader.h"

#include "engine/enum_names.h"

namespace yondel {

namespace {

using A = CameraAttributeHolder;

constexpr EnumName<A::CameraControlType> controlNames[] = {{A::CameraControlType::Field, "Field"},
    {A::CameraControlType::Battle, "Battle"}, {A::CameraControlType::Rail, "Rail"},
    {A::CameraControlType::YondelBattle, "YondelBattle"}};

// Pairs each key with a pointer to the member that it fills. A new float setting needs an entry
// here, or maps can't change it. Members of other types don't fit the table, which is why the
// constructor reads the integer HorizontalAngleLimit and the flag IsBattleMode itself.
constexpr std::pair<std::string_view, float A::*> numberKeys[] = {
    {"Camera.MaxNear", &A::MaxNear},
    {"Camera.MaxFar", &A::MaxFar},
    {"Camera.Depth", &A::Depth},
    {"Camera.DepthMax", &A::DepthMax},
    {"Camera.DepthMin", &A::DepthMin},
    {"Camera.HeightOffset", &A::HeightOffset},
    {"Camera.LookAtOffsetHeight", &A::LookAtOffsetHeight},
    {"Camera.LookAtOffsetHeightMin", &A::LookAtOffsetHeightMin},
    {"Camera.LookAtOffsetAffectedDepth", &A::LookAtOffsetAffectedDepth},
    {"Camera.PositionLerpSpeed", &A::PositionLerpSpeed},
    {"Camera.RotationLerpSpeed", &A::RotationLerpSpeed},
    {"Camera.MoveLerpSpeed", &A::MoveLerpSpeed},
    {"Camera.ZoomLerpSpeed", &A::ZoomLerpSpeed},
    {"Camera.VerticalAngle", &A::VerticalAngle},
    {"Camera.VerticalAngleMax", &A::VerticalAngleMax},
    {"Camera.VerticalAngleMin", &A::VerticalAngleMin},
    {"Camera.VerticalAngleEnigma", &A::VerticalAngleEnigma},
    {"Camera.FieldOfView", &A::FieldOfView},
    {"Camera.FieldOfViewMax", &A::FieldOfViewMax},
    {"Camera.FieldOfViewMin", &A::FieldOfViewMin},
    {"Camera.AngleCorrectionDelayTime", &A::AngleCorrectionDelayTime},
    {"Camera.HorizontalMoveSpeedRatio", &A::HorizontalMoveSpeedRatio},
    {"Camera.ZoomSpeedRatio", &A::ZoomSpeedRatio},
    {"Camera.VerticalAngleMoveSpeedRatio", &A::VerticalAngleMoveSpeedRatio},
    {"Camera.HorizontalAngleMoveSpeedRatio", &A::HorizontalAngleMoveSpeedRatio},
    {"Camera.HeightLimit", &A::HeightLimit},
    {"Camera.ColliderRadius", &A::ColliderRadius},
    {"Camera.CollisionAvoidanceSpeedRate", &A::CollisionAvoidanceSpeedRate},
    {"Camera.MomentumScrollThreshold", &A::MomentumScrollThreshold},
    {"Camera.MomentumScrollDurationMin", &A::MomentumScrollDurationMin},
    {"Camera.MomentumScrollDurationMax", &A::MomentumScrollDurationMax},
};

} // namespace

CameraAttributeHolder::CameraAttributeHolder(const MapAttributeDataReader& reader)
{
    FindName(controlNames, reader.GetValue("ControlType"), ControlType);
    reader.Read("BattleMode", IsBattleMode);
    reader.Read("Camera.HorizontalAngleLimit", HorizontalAngleLimit);
    // Applies the member pointer to this object: for "Camera.Depth", the reader gets a reference
    // to this->Depth.
    for (const auto& [key, member] : numberKeys) reader.Read(key, this->*member);
}

CameraDirectAttributeHolder::CameraDirectAttributeHolder(const MapAttributeDataReader& reader)
{
    // The keys are the same as in numberKeys, so a reader that supplies them gives both holders
    // equal values. Only the defaults differ, such as 0.3 here against 0.05 for PositionLerpSpeed.
    reader.Read("Camera.PositionLerpSpeed", PositionLerpSpeed);
    reader.Read("Camera.RotationLerpSpeed", RotationLerpSpeed);
    reader.Read("Camera.MoveLerpSpeed", MoveLerpSpeed);
    reader.Read("Camera.ColliderRadius", ColliderRadius);
}

} // namespace yondel
