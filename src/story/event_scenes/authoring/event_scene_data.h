#pragma once
#include "core/common.h"
#include "engine/asset.h"
#include "engine/component.h"
#include "engine/field.h"

namespace yondel {

/// An event scene in the form that its author edits: actors with tracks of clips, in frames of 1/60 s. The game only
/// reads the script exported from it.
struct EventSceneData : Asset, Record {
    enum class eStatus { None, Loading, Standby, Playing };
    enum class eActorType { System, Camera, Character, Effect };
    enum class eCharacterType { Avator, Yondel, Chara, Mob, Npc };
    enum class eClipType {
        None,
        PlayLoading,
        EndLoading,
        PlayEventScene,
        PlayBGM,
        TalkCharacter,
        PlayDorama,
        SetCharacterPosition,
        SetCameraTarget,
        MoveCharacter,
        EventSkip,
        PositionAttention,
        ActionCharacter,
        SimpleMoveCamera,
        Facial,
        LipSync,
        ChangeFOV,
        PlaySE,
        FadeIn,
        FadeOut,
    };

    /// Each type of clip uses only some of these settings.
    struct ClipInfo : Record {
        Field<std::string> Name{"Name"};
        Field<int> StartFrame{"StartFrame"}, EndFrame{"EndFrame", 60};
        Field<eClipType> ClipType{"ClipType"};

        Field<std::string> CutFile{"CutFile"}; // a path such as "EventScene/12/x", where 12 is the scene's code
        Field<std::string> ID{"ID"}, TalkTableCode{"TalkTableCode"};
        Field<std::string> DoramaCode{"DoramaCode"}, DoramaIndex{"DoramaIndex"};
        Field<float> Volume{"Volume", 1}, Pitch{"Pitch", 1};
        Field<bool> IsCrossFade{"IsCrossFade", true}, GravityNeglect{"GravityNeglect"};
        Field<float> OpenMouthSize{"OpenMouthSize", -1}; // below 0: the face's own value
        Field<Vec3> Position{"Position", Vec3(0)}, Rotation{"Rotation", Vec3(0)}, Offset{"Offset", Vec3(0)};
        Field<std::vector<Vec3>> Points{"Points"};
        Field<int> CurveSplit{"CurveSplit"}, MoveStyle{"MoveStyle"}, Priority{"Priority"};
        Field<int> StartActionId{"StartActionId"}, LoopActionId{"LoopActionId"}; // 0: no loop
        Field<int> PatternTableCode{"PatternTableCode"};
        Field<float> StartFOV{"StartFOV"}, EndFOV{"EndFOV"}; // 0: the current value
    };

    struct TrackInfo : Record {
        Field<std::string> Name{"Name"};
        Field<std::vector<ClipInfo>> Clips{"Clips"};

        ClipInfo& AddClip(std::string name);
        void RemoveClip(std::size_t index);
        /// Moves the clip to the end of the list, which puts it on top.
        ClipInfo& SelectClip(std::size_t index);
    };

    struct ActorInfo : Record {
        Field<std::string> Name{"Name"};
        Field<eActorType> ActorType{"ActorType", eActorType::Character};
        Field<std::vector<TrackInfo>> Tracks{"Tracks"};

        // Settings of the system actor.
        Field<std::string> MapID{"MapID", "0000000"};
        Field<bool> IsStopGameTime{"IsStopGameTime", true};
        Field<int> GameTimeHour{"GameTimeHour"}, GameTimeMinute{"GameTimeMinute"};
        // The start position of a camera or character.
        Field<Vec3> Position{"Position", Vec3(0)}, Rotation{"Rotation", Vec3(0)};
        Field<float> InitialFOV{"InitialFOV", 30};
        Field<eCharacterType> CharacterType{"CharacterType", eCharacterType::Npc};
        Field<std::string> TableCode{"TableCode", "00000000000"};
        Field<int> Species{"Species", 1}, CheckType{"CheckType", 1};
        Field<bool> IsFitGround{"IsFitGround", true};

        TrackInfo& AddTrack(std::string name);
        /// Never removes the last track.
        void RemoveTrack(std::size_t index);
    };

    Field<std::vector<ActorInfo>> ActorInfos{"ActorInfos"};
    Field<int> LengthFrame{"LengthFrame", 600};
    eStatus Status = eStatus::None;

    /// Creates a system actor, a camera and a character.
    EventSceneData();
    ActorInfo& AddActor(eActorType type, std::string name);
    void RemoveActor(std::size_t index);
    std::size_t GetTrackCount() const;

    /// The characters get the ids 1, 2, ... in their order.
    std::string Script() const;
    bool Export(const std::string& filePath) const;

    // Shows the data at this path as scene objects.
    void Bootup(std::string assetPath);
    void Exit();

private:
    Ref<SceneObject> RootEventSceneObject;
};

/// Has one object for each actor of an event scene, with a child for each of its tracks.
class EventScenePlayer final : public Component {
public:
    Field<std::string> AssetPath{"AssetPath"};
    std::shared_ptr<EventSceneData> Data;

private:
    void OnStart() override;
};

} // namespace yondel
