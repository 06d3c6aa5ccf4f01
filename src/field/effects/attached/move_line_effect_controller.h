#pragma once
#include "field/effects/effect_handle.h"

#include <map>
#include <span>

namespace engine {
class LineRenderer;
}

namespace yondel {

/// Draws the rest of a character's route, and marks its end.
class MoveLineEffectController final : public YondelBehaviour {
public:
    /// If there are several routes, the last of these types is shown.
    enum class UseType { DragLine, AutoMove, TutorialMove };
    static constexpr Vec3 lineEffectOffset{0, 1, 0};

    void Set(UseType type, std::vector<Vec3> points, bool useLastPointEffect)
    {
        Set(type, std::move(points), lineEffectOffset, useLastPointEffect);
    }
    void Set(UseType type, std::vector<Vec3> points, Vec3 pointEffectOffset, bool useLastPointEffect);
    void Clear(UseType type);
    /// Includes points that the character has passed; empty if there is no such route.
    std::span<const Vec3> GetPoints(UseType type) const;

    void OnUpdate() override;

private:
    struct UseInfo {
        std::vector<Vec3> Points;
        Vec3 PointEffectOffset{0};
        bool UseLastPointEffect = false;
        std::size_t MoveIndex = 0; // the first point that the character hasn't passed
        /// Returns whether the character has passed a point.
        bool Update(Vec3 pos);
    };
    void Redraw();
    void UpdateLastPointEffect();

    std::map<UseType, UseInfo> ActiveList;
    EffectHandle effect, lastPointEffect;
    Ref<LineRenderer> effectLineRenderer;
};

} // namespace yondel
