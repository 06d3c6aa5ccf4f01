#pragma once
#include "core/common.h"
#include "engine/asset.h"
#include "engine/component.h"
#include "engine/field.h"

namespace yondel {

/// An event scene as its author edits it: actors with tracks of clips, in frames of 1/60 s. The game only reads the
/// script that is exported from it.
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

    /// Of the settings, each kind uses those of its item.
    struct ClipInfo : Record {
        Field<std::string> Name{"Name"};
        Field<int> StartFrame{"StartFrame"}, EndFrame{"EndFrame", 60};
        Field<eClipType> ClipType{"ClipType"};

        Field<std::string> CutFile{"CutFile"}; // "folder/code/..."
        Field<std::string> ID{"ID"}, TalkTableCode{"TalkTableCode"};
        Field<std::string> DoramaCode{"DoramaCode"}, DoramaIndex{"DoramaIndex"};
        Field<float> Volume{"Volume", 1}, Pitch{"Pitch", 1};
        Field<bool> IsCrossFade{"IsCrossFade", true}, GravityNeglect{"GravityNeglect"};
        Field<float> OpenMouthSize{"OpenMouthSize", -1}; // below 0: the face's own
        Field<Vec3> Position{"Position", Vec3(0)}, Rotation{"Rotation", Vec3(0)}, Offset{"Offset", Vec3(0)};
        Field<std::vector<Vec3>> Points{"Points"};
        Field<int> CurveSplit{"CurveSplit"}, MoveStyle{"MoveStyle"}, Priority{"Priority"};
        Field<int> StartActionId{"StartActionId"}, LoopActionId{"LoopActionId"}; // 0: no loop
        Field<int> PatternTableCode{"PatternTableCode"};
        Field<float> StartFOV{"StartFOV"}, EndFOV{"EndFOV"}; // 0: from what it is
    };

    struct TrackInfo : Record {
        Field<std::string> Name{"Name"};
        Field<std::vector<ClipInfo>> Clips{"Clips"};

        ClipInfo& AddClip(std::string name);
        void RemoveClip(std::size_t index);
        /// It becomes the last, and so lies on top.
        ClipInfo& SelectClip(std::size_t index);
    };

    struct ActorInfo : Record {
        Field<std::string> Name{"Name"};
        Field<eActorType> ActorType{"ActorType", eActorType::Character};
        Field<std::vector<TrackInfo>> Tracks{"Tracks"};

        // Of the system.
        Field<std::string> MapID{"MapID", "0000000"};
        Field<bool> IsStopGameTime{"IsStopGameTime", true};
        Field<int> GameTimeHour{"GameTimeHour"}, GameTimeMinute{"GameTimeMinute"};
        // Where a camera or a character begins.
        Field<Vec3> Position{"Position", Vec3(0)}, Rotation{"Rotation", Vec3(0)};
        Field<float> InitialFOV{"InitialFOV", 30};
        Field<eCharacterType> CharacterType{"CharacterType", eCharacterType::Npc};
        Field<std::string> TableCode{"TableCode", "00000000000"};
        Field<int> Species{"Species", 1}, CheckType{"CheckType", 1};
        Field<bool> IsFitGround{"IsFitGround", true};

        TrackInfo& AddTrack(std::string name);
        /// The last one stays.
        void RemoveTrack(std::size_t index);
    };

    Field<std::vector<ActorInfo>> ActorInfos{"ActorInfos"};
    Field<int> LengthFrame{"LengthFrame", 600};
    eStatus Status = eStatus::None;

    /// With the system, a camera and a character.
    EventSceneData();
    ActorInfo& AddActor(eActorType type, std::string name);
    void RemoveActor(std::size_t index);
    std::size_t GetTrackCount() const;

    /// The characters get the ids 1, 2, ... in their order.
    std::string Script() const;
    bool Export(const std::string& filePath) const;

    // Shows the data at this path as objects of the scene.
    void Bootup(std::string assetPath);
    void Exit();

private:
    Ref<SceneObject> RootEventSceneObject;
};

/// Has an object for each actor of a scene's data, and below that one for each track.
class EventScenePlayer final : public Component {
public:
    Field<std::string> AssetPath{"AssetPath"};
    std::shared_ptr<EventSceneData> Data;

private:
    void OnStart() override;
};

} // namespace yondel
