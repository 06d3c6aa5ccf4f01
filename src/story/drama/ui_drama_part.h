/*
 * Declares one side of the drama's stage, which borrows its models from a DramaCast and returns
 * them there. The owner calls Setup once, then Request for the rows. The fields keep what the
 * script last asked for apart from the loaded model and its components, so that a model arriving
 * late can catch up.
 */
#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class ActionController;
class CharacterFaceController;
class DramaCast;
class UIModelView;

/// One side of a drama's stage: the character with name, action, face and mouth.
class UIDramaPart final : public YondelBehaviour {
public:
    /// The model follows the movements of `animationArea`.
    void Setup(DramaTarget side, DramaCast& models, Transform& animationArea);
    /// Call for every row, whoever speaks.
    void Request(const DramaData& row);
    // Also drops the view and the noted action and face. A later row can fill the side again.
    void ResetCharacter();
    // Null until the character's model has loaded, and again after it is returned.
    SceneObject* CharacterObject() const { return model.Get(); }

    void OnUpdate() override;
    void OnEnable() override { ShowView(); }
    void OnDisable() override { ShowView(); }
    void OnDestroy() override;

private:
    void OnDramaAction(const DramaData& row, std::optional<std::int32_t> action);
    void OnDramaFace(const DramaData& row, std::optional<std::int32_t> face);
    void Speak(Row<FieldNpcData> speaker);
    void OnCharacterLoadFinish(Row<FieldNpcData> npc, SceneObject& loaded);
    void ReturnCharacter();
    void MakeView();
    void ShowView();
    bool PlayAction(std::uint32_t action);
    void PlayCurrentAction();
    void ShowFace(std::uint64_t npcCode);
    void ShowMouth();

    Field<Ref<SceneObject>> loadingObject{"loadingObject"}, nameObject{"nameObject"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Vec3> modelRootOffset{"modelRootOffset", Vec3(0)};
    Field<Vec4> cameraRect{"cameraRect", Vec4(0, 0, 1, 1)};
    Field<Vec2> cameraShift{"cameraShift", Vec2(0)};

    DramaTarget target = DramaTarget::LeftChara;
    Ref<DramaCast> cast;
    Ref<Transform> animated, modelAnimationArea;
    Ref<UIModelView> view;
    // Changes as soon as someone speaks on this side, so it can be set while the model is still
    // missing.
    Row<FieldNpcData> characterData;
    Ref<SceneObject> model;
    Ref<ActionController> actions;
    Ref<CharacterFaceController> faces;
    // Action 0 is the fallback when the wanted action is missing or has ended.
    std::uint32_t actionId = 0;
    std::optional<std::int32_t> faceCode;
    // Used to look up the face's base character and person; only rows for this side change it.
    std::uint64_t faceNpcCode = 0;
    std::optional<float> mouthSize;
    bool isTalking = false;
};

} // namespace yondel
