#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/types.h"

#include "engine/color.h"
#include "engine/event.h"

#include <optional>

namespace masterdata {
struct CharacterMaterialColorData;
}

namespace yondel {

class CharaMaterialControl;

/// What a character's colours mark. The master data may have further codes.
enum class CharacterMaterialColorID : std::int32_t {
    BattleFocusedCharacter = 10,
    FieldFocusedCharacter = 10,
    Damage = 11,
    BattleDragCharacter = 12,
    BattleTargetFriendCharacter = 13,
    BattleTargetEnemyCharacter = 14,
    FieldTouchDelay = 15,
    BattlePartyHaveSameMonster = 16,
    BattleRaidBossTouch = 17,
    AvatarSetupCreatedCharacter = 18,
    FieldTouchInvincible = 19,
    BattleTargetFriendCharacterOneShot = 23,
    BattleTargetEnemyCharacterOneShot = 24,
    AvatarSetupCanNotSelectCharacter = 25,
    Invincible = 30,
    YondelPartsSelected = 101,
    YondelFacilitySelected = 102,
    EvolutionCharacter = 201,
    ColosseumMakingCharacter = 301,
};

/// Plays colours on a character: of those that run, the one of the highest priority shows. It also fades the character,
/// and carries the light that goes with the player's own.
class CharacterMaterialColorController final : public YondelBehaviour {
public:
    static constexpr int DefaultColorDataCode = 1, SilhouetteColorDataCode = 501;

    /// After each change, for what has to look like this character.
    Event<CharaMaterialControl&> SyncMaterialColor;

    /// Until its own time is over, the limit is reached or it is deleted. One that runs starts anew.
    void Add(int code, std::optional<float> timeLimit = {});
    void Add(CharacterMaterialColorID code, std::optional<float> timeLimit = {}) { Add(int(code), timeLimit); }
    void Delete(int code);
    void Delete(CharacterMaterialColorID code) { Delete(int(code)); }
    /// Shows it now; what runs goes on.
    void SetDefaultColor();
    /// Grey for good: nothing else shows any more.
    void SetSilhouette();
    void SetAlpha(float a, float speed);
    /// Nothing runs any more.
    void Restart();

    void OnModelSwitch();
    void OnResetModel();
    /// Of the model that is shown; none without one.
    CharaMaterialControl* Ctrl();
    void SetCtrl(CharaMaterialControl* control);
    static Row<CharacterMaterialColorData> GetColorData(int code);

    bool IsSilhouette = false;
    bool IsEnablePointLight = false;
    Vec3 PointLightOffset{0, 1, 0};
    Color PointLightColor{1, 0.8f, 0.6f, 1};
    float PointLightIntensity = 1.2f, PointLightRadius = 5;

private:
    /// A colour that runs.
    struct PlayInfo {
        PlayInfo(int code, std::optional<float> playTimeLimit);
        void Update(float deltaTime);
        bool IsFinished() const { return endTime && playingTime >= *endTime; }

        int ColorCode;
        std::uint32_t priority = 0;
        float blinkTime = 0, playingTime = 0;
        std::optional<float> endTime;
        float BlinkLerpTime = 1; // from the default colours to its own
        bool isBlinkingToDefault = true;
    };

    void OnUpdate() override;
    void UpdateAlpha();
    void UpdateColors();
    void UpdatePointLight() const;
    void SetColor(int code, float share = 1);

    std::vector<PlayInfo> ActivePlayInfoList;
    std::optional<int> shownCode;
    Ref<CharaMaterialControl> colorCtrl;
    bool isGetComponented = false;
    float targetAlpha = 1, workAlpha = 1, alphaLerpSpeed = 1;
};

} // namespace yondel
