#pragma once
#include "core/common.h"

#include "engine/physics/physics.h"
#include "masterdata/records.h"

namespace yondel {

class ActionController;
class UIModelView;
class UIYondelObjectPartsInfo;

/// The actions shared by all characters on the floors.
inline constexpr const char* floorActionPath = "Action/ACT_YONDEL_FACILITY_CHARA_COMMON";

/// Enlarges the model and lets it bounce back. Does nothing without a model.
void Bounce(const Ref<SceneObject>& model, float swelling = 1.18f);

/// A character that stands on a named node of the ground. The model is hidden until both the model and the ground are
/// loaded.
class FloorFigure {
public:
    FloorFigure(std::string holderName, std::string pointName)
        : pointName(std::move(pointName)), holderName(std::move(holderName))
    {
    }
    FloorFigure(const FloorFigure&) = delete;
    ~FloorFigure() { Delete(); }

    /// Replaces the previous model.
    void OnLoadModel(UIModelView& view, SceneObject& model);
    /// Takes ownership of the overlay, which then follows the character.
    void OnLoadUI(UIYondelObjectPartsInfo& overlay, float height = 0);
    /// Moves the character to its node on this ground.
    void OnLoadGround(SceneObject& ground);
    /// Call in each frame. True when the character has just been put in its place.
    bool UpdateModelLocation();
    /// Deletes the model and the overlay.
    void Delete();
    void SetVisible(bool visible);
    bool IsVisible() const { return isVisible; }

    void AddTapCollider();
    /// Sets up the size and lighting of a hero or a beast.
    void DressAsCharacter(Row<PersonTableData> person);
    bool IsHit(const Collider& collider) const { return Model && collider.transform.IsBelow(Model->transform); }
    void EnableCollider(bool enable);
    ActionController* Actions() const;
    bool StartAction(std::uint32_t actionId);

    std::string pointName;
    Ref<SceneObject> Holder, Model;
    Ref<Transform> Point;
    Ref<UIYondelObjectPartsInfo> PartsUI;

private:
    std::string holderName;
    bool isVisible = true;
};

/// A character that alternately rests and walks around its node.
class StrollingFigure : public FloorFigure {
public:
    using FloorFigure::FloorFigure;
    enum class MoveType { Move_Idle, Move_Walk, Move_Cheer = 3 };

    void Update(float seconds);
    void ChangeMove(MoveType type);
    MoveType CurrentlyAction() const { return currentlyAction; }

    bool IsMove = true;
    /// If set, this action is played instead of standing and walking.
    std::optional<std::uint32_t> ActionId;

private:
    void ChangeMoveRandom();
    void Walk(float seconds);

    MoveType currentlyAction = MoveType::Move_Idle;
    float timeLeft = 0;
    Vec3 moveTarget{0};
};

/// The yondel's core, a figure in the editors for facilities and exteriors. It has a menu of its own, for example with
/// the shop.
class CoreObjectData : public FloorFigure {
public:
    CoreObjectData() : FloorFigure("Core", "Core") {}

    /// Does nothing if the action is playing already.
    void RequestAction(std::uint32_t actionId);
    void RequestIdleAction();
    void RequestPurchaseAction();
    void RequestPurchaseExteriorAction();

    bool IsSelected = false; // the core's menu is open
};

} // namespace yondel
