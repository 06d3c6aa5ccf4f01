#pragma once
#include "engine/animation/clip.h"
#include "engine/graphics/quality.h"
#include "engine/routine.h"
#include "masterdata/types.h"
#include "story/cutscenes/cutscene_data.h"

namespace engine {
class AnimationPlayer;
}
namespace masterdata {
struct CutsceneTalkTableData;
}

namespace yondel {

class CutsceneActor;
class UICutsceneMenu;

/// The root component of a cutscene's template. It runs the clock, and updates the animations and actors accordingly.
class CutscenePlayer final : public Component {
public:
    enum class ePlayerStatus { PlayingMode_Play, PlayingMode_Pause, EdittingMode_Play, EdittingMode_Pause };
    static inline ePlayerStatus PlayerStatus = ePlayerStatus::PlayingMode_Pause;
    /// The race for which the cutscene was started.
    static inline int Race = 0;

    // A cutscene's code contains its chapter and a species; a race combines a species and a gender.
    static constexpr int ConvCutsceneCodeToChapter(int code) { return code / 100; }
    static constexpr int ConvCutsceneCodeToSpecies(int code) { return code / 10'000'000 % 10; }
    static constexpr int ConvSpeciesToRace(int species, int gender) { return species * 10 + gender - 10; }
    static constexpr int ConvRaceToSpecies(int race) { return race / 10 + 1; }
    static constexpr int ConvRaceToGender(int race) { return race % 10; }
    static int ConvCutsceneRaceToSpecies(CutsceneData::eRace race);
    /// The race (species and gender) of the player's avatar of the species in `code`; male if the player has none.
    static int OwnRaceFor(int code);

    CutsceneData::Clock clock;
    /// True until the clock has passed the end.
    bool IsPlaying = false;
    Field<bool> IsBGDistanceClip{"IsBGDistanceClip", true};

    /// Loads sounds, models and map. Afterwards the clock is paused at the start frame.
    Routine Setup(bool canSkip);
    void Advance(float seconds);
    float CurrentPlaySpeed() const { return PlaySpeedCurve.At(clock.CurrentFrame) * PlaySpeed; }
    /// Restores the world's time and the shadow settings.
    void PlayEnd();
    void SetBlackout(bool enable) const;
    void OnRequestSkip();
    void TalkStart(Row<CutsceneTalkTableData> line, float voiceVolume, SceneObject& voiceCharacter) const;
    void TalkEnd() const;
    std::vector<std::string> GetPreloadFileList() const;

private:
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnDestroy() override;
    void CollectAnimations();
    void SampleAnimations() const;
    void SetShadowSettings() const;
    Routine CreateCutsceneMenu(bool canSkip);
    Routine ShowMap();
    void FastForward();

    Field<int> LengthFrame{"LengthFrame", 600}, StartFrame{"StartFrame"}, GoalFrame{"GoalFrame", 600};
    Field<float> PlaySpeed{"PlaySpeed", 1};
    Field<Curve> PlaySpeedCurve{"PlaySpeedCurve", Curve::Constant(1)};
    Field<std::string> MapID{"MapID", "0000000"};
    Field<bool> IsTimeControl{"IsTimeControl"}; // only used with a map
    Field<std::uint32_t> TimeHour{"TimeHour"}, TimeMinute{"TimeMinute"};
    Field<float> CharactorEdgeNear{"CharactorEdgeNear", 3}, CharactorEdgeFar{"CharactorEdgeFar", 10};
    /// Shadow settings are only raised, never lowered.
    Field<bool> IsOverrideShadowSettings{"IsOverrideShadowSettings"};
    Field<Quality::Shadows> ShadowQuality{"ShadowQuality", Quality::Shadows::Hard};
    Field<Quality::MapSize> ShadowResolution{"ShadowResolution", Quality::MapSize::High};
    Field<int> ShadowCascades{"ShadowCascades", 2};
    Field<float> ShadowDistance{"ShadowDistance", 150};

    struct Animation {
        Ref<AnimationPlayer> player;
        float speed = 1;
    };
    struct WorldTime {
        bool isPause = false;
        std::uint32_t hour = 0, minute = 0;
    };
    std::vector<Animation> Animations;
    std::vector<Ref<CutsceneActor>> Actors;
    std::vector<std::shared_ptr<Asset>> sounds; // kept until the end, so that each line begins in time
    std::optional<WorldTime> timeBefore;
    Ref<UICutsceneMenu> MenuUI;
    Ref<SceneObject> UIRoot_FieldScene; // hidden while the frames are being recorded
    bool isLoading = false;
};

} // namespace yondel
