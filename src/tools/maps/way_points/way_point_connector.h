#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class EditWayPoint;
class _WayPointEditScene;

/// Joins the way points of the editor on the same object, or takes their lines away, around a place or everywhere.
class _WayPointConnector final : public YondelBehaviour {
public:
    Field<float> AutoConnectDistance{"AutoConnectDistance", 13}; // only points that are nearer
    Field<int> AutoConnectLineNum{"AutoConnectLineNum", 6};      // so many of the nearest
    Field<bool> MinimumGaranteed{"MinimumGaranteed", true};      // a point without a line gets one, however long
    Field<bool> IsTargetAll{"IsTargetAll"};
    Field<float> StartTargetWayPointRadius{"StartTargetWayPointRadius", 30};

    void OnCreate() override;
    void ShowAutoConnectLineDialog(Vec3 cameraPos);
    void ShowDeleteLineDialog(Vec3 cameraPos);
    /// Only lines that can be walked both ways.
    void AutoConnectLine(Vec3 cameraPos);
    void DeleteLine(Vec3 cameraPos);

private:
    float RealStartTargetWayPointRadius() const { return IsTargetAll ? 99999 : StartTargetWayPointRadius; }
    bool IsTarget(const EditWayPoint& point, Vec3 cameraPos) const;
    /// All others, nearest first.
    std::vector<Ref<EditWayPoint>> Nearest(const EditWayPoint& point) const;
    bool Connect(EditWayPoint& from, EditWayPoint& to);

    Ref<_WayPointEditScene> editScene;
};

} // namespace yondel
