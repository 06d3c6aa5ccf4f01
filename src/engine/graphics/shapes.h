#pragma once
#include <glm/vec2.hpp>

#include <algorithm>

namespace engine {

using Vec2 = glm::vec2;

/// x grows to the right, y upwards.
struct Rect {
    float left = 0, bottom = 0, right = 0, top = 0;

    static Rect At(Vec2 lowerLeft, Vec2 size)
    {
        return {lowerLeft.x, lowerLeft.y, lowerLeft.x + size.x, lowerLeft.y + size.y};
    }
    float Width() const { return right - left; }
    float Height() const { return top - bottom; }
    Vec2 Size() const { return {Width(), Height()}; }
    Vec2 Center() const { return {(left + right) / 2, (bottom + top) / 2}; }
    /// The point at a share of width and height: 0, 0 is the lower left, 1, 1 the upper right.
    Vec2 At(Vec2 share) const { return {left + Width() * share.x, bottom + Height() * share.y}; }
    bool Empty() const { return right <= left || top <= bottom; }
    /// The edges count as inside.
    bool Contains(Vec2 point) const
    {
        return point.x >= left && point.x <= right && point.y >= bottom && point.y <= top;
    }
    Rect Moved(Vec2 by) const { return {left + by.x, bottom + by.y, right + by.x, top + by.y}; }
    Rect Overlap(const Rect& other) const
    {
        return {std::max(left, other.left), std::max(bottom, other.bottom), std::min(right, other.right),
            std::min(top, other.top)};
    }
    /// The smallest rectangle that contains this one and the point.
    Rect With(Vec2 point) const
    {
        return {std::min(left, point.x), std::min(bottom, point.y), std::max(right, point.x), std::max(top, point.y)};
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};

/// Where something lies on a plane: moved, turned and stretched. The columns of a transform's matrix.
struct Placement {
    Vec2 origin{0, 0}, right{1, 0}, up{0, 1};

    Vec2 operator()(Vec2 point) const { return origin + right * point.x + up * point.y; }
    /// Combines two placements: `inner` is applied first, then this one.
    Placement operator()(const Placement& inner) const
    {
        const Placement directions{{0, 0}, right, up};
        return {(*this)(inner.origin), directions(inner.right), directions(inner.up)};
    }
    /// The upright rectangle that encloses `rect` after this placement.
    Rect Around(const Rect& rect) const
    {
        const Vec2 first = (*this)(Vec2{rect.left, rect.bottom});
        return Rect{first.x, first.y, first.x, first.y}
            .With((*this)(Vec2{rect.right, rect.bottom}))
            .With((*this)(Vec2{rect.right, rect.top}))
            .With((*this)(Vec2{rect.left, rect.top}));
    }
    /// Whether the placement neither rotates nor mirrors.
    bool Upright() const { return right.y == 0 && up.x == 0 && right.x > 0 && up.y > 0; }
    friend bool operator==(const Placement&, const Placement&) = default;
};

} // namespace engine
