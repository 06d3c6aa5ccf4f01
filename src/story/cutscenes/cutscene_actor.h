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

/// Whatever takes part in a cutscene, with the tracks that act on it. A character's model is made when the cutscene is
/// set up, from what the player has or from the master data.
class CutsceneActor final : public Component {
public:
    using eActorType = CutsceneData::eActorType;
    using eCharacterType = CutsceneData::eCharacterType;
    using eGender = CutsceneData::eGender;
    using eRace = CutsceneData::eRace;

    Field<eActorType> ActorType{"ActorType"};
    Field<std::vector<CutsceneData::Track>> TrackDatas{"TrackDatas"};

    /// The player doesn't have what it takes to see this one, or the one that it depends on.
    bool IsInactiveActor();
    Routine PreloadModel();
    /// Makes the model. An actor whose model can't be made plays without.
    void ReloadCharacter();
    /// That of an avatar, whose face is a model of its own; none for all others.
    SceneObject* FaceModel() const { return models.size() > 1 ? models[1].Get() : nullptr; }

    // In each frame, in this order.
    void UpdateClips(const CutsceneData::Clock& clock);
    void FitToGround();
    void FollowAttachTarget();
    /// For an author who moves the clock by hand.
    void SetCurrentFrameCamera(float frame);

    /// Calls `visit(settings, beginFrame)` with each of its clips of this kind.
    template <class Kind> void ForEachClip(auto visit) const
    {
        for (const CutsceneData::Track& track : TrackDatas)
            for (const CutsceneData::ClipData& clip : track.ClipDatas)
                if (Kind* settings = clip.template As<Kind>()) visit(*settings, static_cast<float>(clip.BeginFrame));
    }

private:
    /// A pair of eyes, whose picture is moved so that they seem to look at something.
    struct Aim : Record {
        Field<Ref<Transform>> Target{"Target"};
        Field<Vec2> Limit{"Limit", {20, 15}};         // degrees
        Field<Vec2> Scale{"Scale", {0.003f, 0.002f}}; // of the picture, for each degree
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
    /// None for the own yondel, for what is placed directly, and for a code without a row.
    std::shared_ptr<ModelBase> MakeModelSource() const;
    void MakeModels();
    void MakeAvatar(const PlayerModelData& data);
    SceneObject* MakeDirectModel() const;
    void TakeOver(SceneObject& model);

    Field<eCharacterType> CharacterType{"CharacterType"};
    Field<std::string> CharacterCode{"CharacterCode"};
    Field<eRace> AvatorRace{"AvatorRace"};                 // None: the one for which the cutscene was started
    Field<eGender> AvatorGender{"AvatorGender"};           // of the stand-in for an avatar that the player lacks
    Field<eGender> AvatorModelGender{"AvatorModelGender"}; // of the avatar that was made: it chooses the tracks
    Field<std::string> CostumeType{"CostumeType"}, CostumeCode{"CostumeCode", "0"};
    Field<bool> UseBattleModel{"UseBattleModel"};
    Field<PlayerModelData::eCreationConditions> CreationConditions{"CreationConditions"};
    Field<PlayerModelData::eCreationConditionsMissing> CreationConditionsMissing{"CreationConditionsMissing"};
    Field<Ref<CutsceneActor>> ReferenceToCreationCondition{"ReferenceToCreationCondition"};
    Field<Template<SceneObject>> DirectTemplate{"DirectTemplate"};
    /// The members of a crowd begin with one of so many clips, within so many frames.
    Field<int> RandomStartAnimationIndex{"RandomStartAnimationIndex"},
        RandomStartAnimationFrame{"RandomStartAnimationFrame"};
    Field<bool> IsFitGround{"IsFitGround", true};
    Field<Ref<SceneObject>> AttachTarget{"AttachTarget"};
    Field<std::string> AttachTargetBone{"AttachTargetBone"};
    Field<Aim> aim{"Aim"}, aim2{"Aim2"};

    std::vector<Ref<SceneObject>> models; // the clips act on the first
    Ref<SceneObject> AttachTargetObject;
    std::optional<bool> isInactiveActor;
};

/// On an avatar's face: keeps its bones on those of the body.
class CutsceneActorFaceLink final : public Component {
public:
    static constexpr int order = 5; // after the body has been placed and its head turned
    struct Link {
        Ref<Transform> Source, Destination;
    };
    std::vector<Link> Data; // parents first

private:
    void OnLateUpdate() override;
};

} // namespace yondel
