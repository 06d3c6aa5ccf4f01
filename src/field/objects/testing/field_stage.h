#pragma once
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "core/names.h"
#include "field/objects/data/mob_field_data.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/register.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/layout/icon.h"
#include "ui/server_stage.h"

#include "engine/camera.h"
#include "engine/device_clock.h"
#include "engine/physics/mover.h"

namespace yondel {

/// A test's flat field with its manager, a server and a camera. Its objects have no models. The ground extends 100
/// units to each side.
class FieldStage : public ServerStage {
public:
    static constexpr float frame = 1.0f / 50;

    FieldStage()
    {
        RegisterFieldObjectComponents();
        RegisterComponent<Active3DUIBillboard>();
        RegisterComponent<UIIcon>();
        Root().Need<Active3DUIRoot>();
        Block({0, -1, 0}, {200, 2, 200});
        SceneObject& eye = scene.Create("Main Camera");
        eye.tag = TagName::MainCamera;
        eye.transform.SetPosition({0, 4, -8});
        eye.Add<Camera>();
        scene.Create("scene").Add<Driver>();
        FieldManager::SetInstance(field);
    }
    ~FieldStage() override { field.FinalizeManager(); }

    /// Call this after setting the master data. The player is at the origin and in control.
    void Enter()
    {
        field.InitializeManager();
        field.OnInitializeAreaImmediatelyFollowing();
        field.OnInitializeArea();
        field.Self = &Add<SelfPlayerFieldData>(field.SelfObjectID = 1, {0, 0.02f, 0});
        field.Self->SetPlayerLayer();
        field.OnInitializeAreaLoadEnd();
        field.OnFinishInitializeArea();
        Pass(1.1f);
    }
    void Pass(float seconds, float step = frame)
    {
        for (long count = std::lround(seconds / step); count > 0; --count) {
            clock.Pass({std::lround(step * 1000)});
            scene.Frame(step);
        }
    }
    SceneObject& Block(Vec3 center, Vec3 size, int layer = LayerUtility::MapHit.Layer)
    {
        SceneObject& block = scene.Create("block");
        block.layer = layer;
        block.transform.SetPosition(center);
        block.transform.SetLocalScale(size);
        block.Add<BoxCollider>();
        return block;
    }

    /// Adds an object with all states, a capsule collider and a speed of 5. Field objects with an id are added to the
    /// manager's list.
    template <class T> T& Add(std::uint32_t id, Vec3 place)
    {
        SceneObject& object = scene.Create("object");
        object.transform.SetPosition(place);
        T& data = object.Add<T>();
        data.ObjectID = id;
        data.IsEnable = true;
        data.MoveSpeed = 5;
        object.Add<MotionController>();
        data.ActionCtrl = &object.Add<ActionController>();
        data.StateCtrl = &object.Add<ObjectStateController>();
        for (int state = 0; state <= static_cast<int>(OBJECT_STATE::STOP); ++state)
            data.StateCtrl->AddObjectState(static_cast<OBJECT_STATE>(state));
        data.RemoteCtrl = &object.Add<RemoteObjectController>();
        data.CharacterCtrl = &object.Add<Mover>();
        data.CharacterCtrl->center = Vec3(0, 0.8f, 0);
        data.CharacterCtrl->Changed();
        if constexpr (std::derived_from<T, FieldObjectData>)
            if (id != 0) field.AddCharacterList(id, data);
        return data;
    }
    /// Gives the object actions of these lengths in seconds; 0 means a loop.
    static void Teach(YondelObjectData& data, std::initializer_list<std::pair<std::uint32_t, float>> actions)
    {
        const auto list = SharedActions::Make();
        for (const auto& [id, seconds] : actions) {
            const auto life = seconds > 0 ? std::optional(seconds) : std::nullopt;
            list->push_back(Shared<ActionData>::Make(ActionData{.actionID = id, .isLoop = !life, .lifeTime = life}));
        }
        data.ActionCtrl->AttachActionList(list);
    }

    ManualClock clock;
    FieldManager field;

private:
    struct Driver : Component {
        void OnLateUpdate() override
        {
            if (const auto& manager = FieldManager::GetInstance()) manager->OnUpdate();
        }
    };
};

} // namespace yondel
