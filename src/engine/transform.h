#pragma once
#include "engine/math.h"
#include "engine/tracked.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

class SceneObject;

/// Is notified when a transform's place in the world may have changed. Further changes aren't reported until ToWorld()
/// has been called.
class MoveListener {
public:
    /// Called in the middle of a change, so it may only set a flag or the like.
    virtual void OnMoved() = 0;

protected:
    ~MoveListener() = default;

private:
    friend class Transform;
    MoveListener* next = nullptr;
};

/// The position of a scene object in the tree and in the world. World values are cached and recomputed after a change.
class Transform : public Tracked {
public:
    SceneObject& object;

    explicit Transform(SceneObject& object) : object(object) {}
    Transform(const Transform&) = delete;

    Vec3 LocalPosition() const { return localPosition; }
    Quat LocalRotation() const { return localRotation; }
    Vec3 LocalAngles() const { return Angles(localRotation); }
    Vec3 LocalScale() const { return localScale; }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Quat rotation);
    void SetLocalAngles(Vec3 degrees) { SetLocalRotation(Turn(degrees)); }
    void SetLocalScale(Vec3 scale);

    Vec3 Position() const { return Vec3(ToWorld()[3]); }
    Quat Rotation() const;
    Vec3 WorldAngles() const { return Angles(Rotation()); }
    Vec3 WorldScale() const;
    void SetPosition(Vec3 position);
    void SetRotation(Quat rotation);
    void SetAngles(Vec3 degrees) { SetRotation(Turn(degrees)); }

    Vec3 Forward() const { return Rotation() * forwardAxis; }
    Vec3 Up() const { return Rotation() * upAxis; }
    Vec3 Right() const { return Rotation() * rightAxis; }
    const Mat4& ToWorld() const;
    Mat4 ToLocal() const;
    Vec3 WorldPoint(Vec3 local) const { return Vec3(ToWorld() * Vec4(local, 1)); }
    Vec3 LocalPoint(Vec3 world) const { return Vec3(ToLocal() * Vec4(world, 1)); }
    /// Converts a direction to world space, without scaling it.
    Vec3 WorldDirection(Vec3 local) const { return Rotation() * local; }
    Vec3 LocalDirection(Vec3 world) const { return glm::inverse(Rotation()) * world; }
    void LookAt(Vec3 point, Vec3 up = upAxis);

    Transform* Parent() const { return parent; }
    /// Without a parent the object becomes a root. With `keepWorld` the object stays where it is in the world,
    /// otherwise it keeps its position relative to the parent.
    void SetParent(Transform* newParent, bool keepWorld = true);
    bool IsBelow(const Transform& other) const; // also true for the transform itself
    /// A number that changes whenever the place in the world may have changed. A caller that compares it must also call
    /// ToWorld(), or it will not change again.
    std::uint32_t Moves() const { return moves; }
    /// A listener follows one transform. Remove it before either of them is destroyed.
    void AddListener(MoveListener& listener);
    void RemoveListener(MoveListener& listener);
    int Count() const { return static_cast<int>(children.size()); }
    Transform& Child(int index) const;
    const std::vector<Transform*>& Children() const { return children; }
    /// Finds a child by name, or an object further below by its path "a/b/c", also an inactive one. None when there is
    /// none.
    Transform* Find(std::string_view path) const;
    int Index() const;
    void SetIndex(int index);

private:
    friend class Scene;
    friend class SceneObject;
    void MarkStale();
    std::vector<Transform*>& Siblings() const;
    void Unlink();

    Vec3 localPosition{0}, localScale{1};
    Quat localRotation = noTurn;
    Transform* parent = nullptr;
    std::vector<Transform*> children;
    MoveListener* listeners = nullptr;
    mutable Mat4 toWorld{1};
    std::uint32_t moves = 1;
    mutable bool stale = false;
};

} // namespace engine
