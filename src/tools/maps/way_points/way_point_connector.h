#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class EditWayPoint;
class _WayPointEditScene;

/// Connects the way points of the editor on the same object automatically, or removes their lines, around a position or
/// everywhere.
class _WayPointConnector final : public YondelBehaviour {
public:
    Field<float> AutoConnectDistance{"AutoConnectDistance", 13}; // only connects points that are nearer
    Field<int> AutoConnectLineNum{"AutoConnectLineNum", 6};      // connects at most this many of the nearest points
    Field<bool> MinimumGaranteed{"MinimumGaranteed", true};      // connects a point without a line at any distance
    Field<bool> IsTargetAll{"IsTargetAll"};
    Field<float> StartTargetWayPointRadius{"StartTargetWayPointRadius", 30};

    void OnCreate() override;
    void ShowAutoConnectLineDialog(Vec3 cameraPos);
    void ShowDeleteLineDialog(Vec3 cameraPos);
    /// Only makes lines that can be walked in both directions.
    void AutoConnectLine(Vec3 cameraPos);
    void DeleteLine(Vec3 cameraPos);

private:
    float RealStartTargetWayPointRadius() const { return IsTargetAll ? 99999 : StartTargetWayPointRadius; }
    bool IsTarget(const EditWayPoint& point, Vec3 cameraPos) const;
    /// All other points, the nearest first.
    std::vector<Ref<EditWayPoint>> Nearest(const EditWayPoint& point) const;
    bool Connect(EditWayPoint& from, EditWayPoint& to);

    Ref<_WayPointEditScene> editScene;
};

} // namespace yondel
