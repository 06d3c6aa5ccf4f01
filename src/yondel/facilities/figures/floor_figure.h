#pragma once
#include "core/common.h"

#include "engine/physics/physics.h"
#include "masterdata/records.h"

namespace yondel {

class ActionController;
class UIModelView;
class UIYondelObjectPartsInfo;

/// What all characters on the floors can do.
inline constexpr const char* floorActionPath = "Action/ACT_YONDEL_FACILITY_CHARA_COMMON";

/// The model swells and springs back; none is no error.
void Bounce(const Ref<SceneObject>& model, float swelling = 1.18f);

/// Somebody who stands on a named node of the ground. His model is hidden until both are there.
class FloorFigure {
public:
    FloorFigure(std::string holderName, std::string pointName)
        : pointName(std::move(pointName)), holderName(std::move(holderName))
    {
    }
    FloorFigure(const FloorFigure&) = delete;
    ~FloorFigure() { Delete(); }

    /// In the place of the one before.
    void OnLoadModel(UIModelView& view, SceneObject& model);
    /// It becomes his own, and follows him.
    void OnLoadUI(UIYondelObjectPartsInfo& overlay, float height = 0);
    /// He goes to his node of this ground.
    void OnLoadGround(SceneObject& ground);
    /// Each frame; true when he has just taken his place.
    bool UpdateModelLocation();
    /// Model and overlay.
    void Delete();
    void SetVisible(bool visible);
    bool IsVisible() const { return isVisible; }

    void AddTapCollider();
    /// A hero or a beast: in the size and the light of the floors.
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

/// A figure that rests and walks about its node by turns.
class StrollingFigure : public FloorFigure {
public:
    using FloorFigure::FloorFigure;
    enum class MoveType { Move_Idle, Move_Walk, Move_Cheer = 3 };

    void Update(float seconds);
    void ChangeMove(MoveType type);
    MoveType CurrentlyAction() const { return currentlyAction; }

    bool IsMove = true;
    /// Played instead of standing and walking.
    std::optional<std::uint32_t> ActionId;

private:
    void ChangeMoveRandom();
    void Walk(float seconds);

    MoveType currentlyAction = MoveType::Move_Idle;
    float timeLeft = 0;
    Vec3 moveTarget{0};
};

/// The yondel's heart.
class CoreObjectData : public FloorFigure {
public:
    CoreObjectData() : FloorFigure("Core", "Core") {}

    /// Unless it plays already.
    void RequestAction(std::uint32_t actionId);
    void RequestIdleAction();
    void RequestPurchaseAction();
    void RequestPurchaseExteriorAction();

    bool IsSelected = false; // its menu is open
};

} // namespace yondel
