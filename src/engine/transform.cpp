/*
 * Keeps the tree of transforms and works out world matrices only when they are asked for. The
 * setters change local values and call MarkStale, which spreads down the tree; ToWorld later
 * rebuilds a stale matrix from the parent's. World setters first convert into the parent's space
 * and then use the local ones. Siblings picks the list a transform stands in, the parent's
 * children or the scene's roots, and linking, unlinking and ordering all go through it.
 */
#include "engine/transform.h"

#include "engine/scene.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

namespace engine {

void Transform::MarkStale()
{
    if (stale) return; // then everything below is stale as well
    stale = true;
    // Counts changes from fresh to stale, not calls: several setters in a row without a ToWorld
    // between them add 1 and notify the listeners once.
    ++moves;
    for (MoveListener* listener = listeners; listener; listener = listener->next) listener->OnMoved();
    for (Transform* child : children) child->MarkStale();
}

// The list runs through the listeners themselves, so each can stand in it only once and must stay
// in place until it is removed.
void Transform::AddListener(MoveListener& listener) { listener.next = std::exchange(listeners, &listener); }

void Transform::RemoveListener(MoveListener& listener)
{
    MoveListener** link = &listeners;
    while (*link && *link != &listener) link = &(*link)->next;
    if (*link) *link = listener.next;
}

const Mat4& Transform::ToWorld() const
{
    if (stale) {
        const glm::mat3 turn = glm::mat3_cast(localRotation);
        const Mat4 local(Vec4(turn[0] * localScale.x, 0), Vec4(turn[1] * localScale.y, 0),
            Vec4(turn[2] * localScale.z, 0), Vec4(localPosition, 1));
        // The parent is refreshed before this one stops being stale. A fresh transform therefore
        // has only fresh ancestors, which is what lets MarkStale stop early.
        toWorld = parent ? parent->ToWorld() * local : local;
        stale = false;
    }
    return toWorld;
}

Mat4 Transform::ToLocal() const
{
    const Mat4& matrix = ToWorld();
    // A scale of 0 has no inverse; any finite result will do there.
    return std::fabs(glm::determinant(matrix)) < 1e-20f ? Mat4(1) : glm::inverse(matrix);
}

void Transform::SetLocalPosition(Vec3 position)
{
    localPosition = position;
    MarkStale();
}
void Transform::SetLocalRotation(Quat rotation)
{
    localRotation = glm::normalize(rotation);
    MarkStale();
}
void Transform::SetLocalScale(Vec3 scale)
{
    localScale = scale;
    MarkStale();
}

Quat Transform::Rotation() const { return parent ? parent->Rotation() * localRotation : localRotation; }
// Multiplies axis by axis and leaves rotation out, so below a turned, unevenly scaled parent it
// can differ from the stretch in ToWorld.
Vec3 Transform::WorldScale() const { return parent ? parent->WorldScale() * localScale : localScale; }
void Transform::SetPosition(Vec3 position) { SetLocalPosition(parent ? parent->LocalPoint(position) : position); }
void Transform::SetRotation(Quat rotation)
{
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}
void Transform::LookAt(Vec3 point, Vec3 up) { SetRotation(LookAlong(point - Position(), up)); }

std::vector<Transform*>& Transform::Siblings() const { return parent ? parent->children : object.scene.roots; }

void Transform::Unlink()
{
    // Searches from the end, since a tree destroys its last children first.
    auto& siblings = Siblings();
    const auto place = std::find(siblings.rbegin(), siblings.rend(), this);
    // The base of a reverse iterator lies one element behind it, hence the step with std::next
    // before erasing.
    if (place != siblings.rend()) siblings.erase(std::next(place).base());
}

void Transform::SetParent(Transform* newParent, bool keepWorld)
{
    if (newParent == parent) return;
    // IsBelow also holds for the transform itself. Both checks come before any change, so a throw
    // leaves the tree as it was.
    if (newParent && newParent->IsBelow(*this))
        throw Error(ErrorKind::Argument, object.name + " can't stand below itself");
    if (object.destroyed || (newParent && newParent->object.destroyed))
        throw Error(ErrorKind::None, object.name + " can't be moved: it or its new parent is destroyed");
    // Has to be read before Unlink and the new parent, since rotation and scale are multiplied up
    // through the current one.
    const Vec3 position = Position();
    const Quat rotation = Rotation();
    const Vec3 scale = WorldScale();
    Unlink();
    parent = newParent;
    Siblings().push_back(this);
    MarkStale();
    if (keepWorld) {
        const Vec3 above = parent ? parent->WorldScale() : Vec3(1);
        SetRotation(rotation);
        SetPosition(position);
        // A world scale of 6 below a parent of 2 becomes 3. A parent scale of 0 can't be divided
        // out, so the world value is kept.
        for (int i = 0; i < 3; ++i) localScale[i] = above[i] != 0 ? scale[i] / above[i] : scale[i];
        MarkStale();
    }
    // Remembers the state before the move, because UpdateActive may change it.
    const bool stays = object.active;
    object.UpdateActive();
    if (stays) object.TellTreeChange();
}

bool Transform::IsBelow(const Transform& other) const
{
    for (const Transform* at = this; at; at = at->parent) {
        if (at == &other) return true;
    }
    return false;
}

Transform& Transform::Child(int index) const
{
    if (index < 0 || index >= Count())
        throw Error(ErrorKind::OutOfRange, object.name + " has no child " + std::to_string(index));
    return *children[static_cast<std::size_t>(index)];
}

Transform* Transform::Find(std::string_view path) const
{
    const auto slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (Transform* child : children) {
        if (child->object.name != first) continue;
        if (slash == std::string_view::npos) return child;
        // When the rest of the path isn't found here, the loop goes on to later children of the
        // same name.
        if (Transform* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

int Transform::Index() const
{
    const auto& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this) - siblings.begin());
}

void Transform::SetIndex(int index)
{
    auto& siblings = Siblings();
    // The last valid index is size - 1, as Unlink takes this transform out before the insertion:
    // of three, index 2 inserts at the end of the remaining two.
    index = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (object.destroyed || index == Index()) return;
    Unlink();
    siblings.insert(siblings.begin() + index, this);
    object.TellTreeChange();
}

} // namespace engine
