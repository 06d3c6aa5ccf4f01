#pragma once
#include "field/effects/effect_handle.h"

#include <map>
#include <span>

namespace engine {
class LineRenderer;
}

namespace yondel {

/// Draws the route that lies ahead of its character, and marks the route's end.
class MoveLineEffectController final : public YondelBehaviour {
public:
    /// Of several routes the last of these is shown.
    enum class UseType { DragLine, AutoMove, TutorialMove };
    static constexpr Vec3 lineEffectOffset{0, 1, 0};

    void Set(UseType type, std::vector<Vec3> points, bool useLastPointEffect)
    {
        Set(type, std::move(points), lineEffectOffset, useLastPointEffect);
    }
    void Set(UseType type, std::vector<Vec3> points, Vec3 pointEffectOffset, bool useLastPointEffect);
    void Clear(UseType type);
    /// Also those that have been passed; empty when there is no such route.
    std::span<const Vec3> GetPoints(UseType type) const;

    void OnUpdate() override;

private:
    struct UseInfo {
        std::vector<Vec3> Points;
        Vec3 PointEffectOffset{0};
        bool UseLastPointEffect = false;
        std::size_t MoveIndex = 0; // the first point not yet passed
        /// Answers whether a point was passed.
        bool Update(Vec3 pos);
    };
    void Redraw();
    void UpdateLastPointEffect();

    std::map<UseType, UseInfo> ActiveList;
    EffectHandle effect, lastPointEffect;
    Ref<LineRenderer> effectLineRenderer;
};

} // namespace yondel
