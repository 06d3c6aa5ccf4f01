#pragma once
#include "characters/models/player/player_model_data.h"
#include "core/shared.h"
#include "engine/object_template.h"
#include "engine/routine.h"
#include "story/cutscenes/cutscene_data.h"

namespace yondel {

class CharacterInventoryInfo;
class EyeController;
class ModelBase;
struct BuildFigureData;

/// A participant of a cutscene, with the tracks that control it. The models of characters are created when the cutscene
/// is set up, from the player's data or the master data.
class CutsceneActor final : public Component {
public:
    using eActorType = CutsceneData::eActorType;
    using eCharacterType = CutsceneData::eCharacterType;
    using eGender = CutsceneData::eGender;
    using eRace = CutsceneData::eRace;

    Field<eActorType> ActorType{"ActorType"};
    Field<std::vector<CutsceneData::Track>> TrackDatas{"TrackDatas"};

    /// True if the player doesn't meet the conditions for this actor, or for the actor that it depends on.
    bool IsInactiveActor();
    Routine PreloadModel();
    /// Creates the model. If that fails, the actor takes part without a model.
    void ReloadCharacter();
    /// The separate model of an avatar's face; none for all other actors.
    SceneObject* FaceModel() const { return models.size() > 1 ? models[1].Get() : nullptr; }

    // Called in each frame, in this order.
    void UpdateClips(const CutsceneData::Clock& clock);
    void FitToGround();
    void FollowAttachTarget();
    /// For editing, when the author moves the clock by hand.
    void SetCurrentFrameCamera(float frame);

    /// Calls `visit(settings, beginFrame)` for each clip of this kind.
    template <class Kind> void ForEachClip(auto visit) const
    {
        for (const CutsceneData::Track& track : TrackDatas)
            for (const CutsceneData::ClipData& clip : track.ClipDatas)
                if (Kind* settings = clip.template As<Kind>()) visit(*settings, static_cast<float>(clip.BeginFrame));
    }

private:
    /// A pair of eyes. Their texture is shifted so that they seem to look at the target.
    struct Aim : Record {
        Field<Ref<Transform>> Target{"Target"};
        Field<Vec2> Limit{"Limit", {20, 15}};         // degrees
        Field<Vec2> Scale{"Scale", {0.003f, 0.002f}}; // texture offset per degree
        Ref<Transform> Eye;
        Ref<EyeController> EyeCtrl;
        void Update() const;
    };

    void OnCreate() override;
    void OnEnable() override { Activate(); }
    void Activate();
    void FindEyes();
    bool IsSatisfyMakeCondition() const;
    void FindAttachTarget();

    // The models, in cutscene_actor_models.cpp.
    std::optional<PlayerModelData> MakePlayerModelData() const;
    Shared<CharacterInventoryInfo> GetAvatar() const;
    std::optional<BuildFigureData> MakeFigureData() const;
    /// None for the player's own yondel, for a DirectTemplate, and for a code without a row.
    std::shared_ptr<ModelBase> MakeModelSource() const;
    void MakeModels();
    void MakeAvatar(const PlayerModelData& data);
    SceneObject* MakeDirectModel() const;
    void TakeOver(SceneObject& model);

    Field<eCharacterType> CharacterType{"CharacterType"};
    Field<std::string> CharacterCode{"CharacterCode"};
    Field<eRace> AvatorRace{"AvatorRace"}; // None: the race for which the cutscene was started
    // the gender of the substitute, if the player has no such avatar
    Field<eGender> AvatorGender{"AvatorGender"};
    // the gender of the avatar that was created; decides which tracks play
    Field<eGender> AvatorModelGender{"AvatorModelGender"};
    Field<std::string> CostumeType{"CostumeType"}, CostumeCode{"CostumeCode", "0"};
    Field<bool> UseBattleModel{"UseBattleModel"};
    Field<PlayerModelData::eCreationConditions> CreationConditions{"CreationConditions"};
    Field<PlayerModelData::eCreationConditionsMissing> CreationConditionsMissing{"CreationConditionsMissing"};
    Field<Ref<CutsceneActor>> ReferenceToCreationCondition{"ReferenceToCreationCondition"};
    Field<Template<SceneObject>> DirectTemplate{"DirectTemplate"};
    /// For a crowd: each member starts at random with one of the first animations, at one of the first frames.
    Field<int> RandomStartAnimationIndex{"RandomStartAnimationIndex"},
        RandomStartAnimationFrame{"RandomStartAnimationFrame"};
    Field<bool> IsFitGround{"IsFitGround", true};
    Field<Ref<SceneObject>> AttachTarget{"AttachTarget"};
    Field<std::string> AttachTargetBone{"AttachTargetBone"};
    Field<Aim> aim{"Aim"}, aim2{"Aim2"};

    std::vector<Ref<SceneObject>> models; // clips act on the first one
    Ref<SceneObject> AttachTargetObject;
    std::optional<bool> isInactiveActor;
};

/// Added to the separate model of an avatar's face. Moves the face's bones with those of the body.
class CutsceneActorFaceLink final : public Component {
public:
    static constexpr int order = 5; // updated after the body has been placed and the head turned
    struct Link {
        Ref<Transform> Source, Destination;
    };
    std::vector<Link> Data; // parents first

private:
    void OnLateUpdate() override;
};

} // namespace yondel
