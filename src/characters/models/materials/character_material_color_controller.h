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

/// The states that a character's colours mark. The master data may define further codes.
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

/// Plays colours on a character. The running colour with the highest priority is shown. Also fades the character, and
/// moves the point light that follows the player's own character.
class CharacterMaterialColorController final : public YondelBehaviour {
public:
    static constexpr int DefaultColorDataCode = 1, SilhouetteColorDataCode = 501;

    /// Raised after each change, for objects that copy this character's look.
    Event<CharaMaterialControl&> SyncMaterialColor;

    /// Plays a colour until its own time or `timeLimit` is over, or until Delete. A running colour is restarted.
    void Add(int code, std::optional<float> timeLimit = {});
    void Add(CharacterMaterialColorID code, std::optional<float> timeLimit = {}) { Add(int(code), timeLimit); }
    void Delete(int code);
    void Delete(CharacterMaterialColorID code) { Delete(int(code)); }
    /// Shows the default colour now. Running colours continue.
    void SetDefaultColor();
    /// Shows the character in grey from now on, whatever else is played.
    void SetSilhouette();
    void SetAlpha(float a, float speed);
    /// Ends all running colours.
    void Restart();

    void OnModelSwitch();
    void OnResetModel();
    /// The control of the current model, if there is one.
    CharaMaterialControl* Ctrl();
    void SetCtrl(CharaMaterialControl* control);
    static Row<CharacterMaterialColorData> GetColorData(int code);

    bool IsSilhouette = false;
    bool IsEnablePointLight = false;
    Vec3 PointLightOffset{0, 1, 0};
    Color PointLightColor{1, 0.8f, 0.6f, 1};
    float PointLightIntensity = 1.2f, PointLightRadius = 5;

private:
    /// A running colour.
    struct PlayInfo {
        PlayInfo(int code, std::optional<float> playTimeLimit);
        void Update(float deltaTime);
        bool IsFinished() const { return endTime && playingTime >= *endTime; }

        int ColorCode;
        std::uint32_t priority = 0;
        float blinkTime = 0, playingTime = 0;
        std::optional<float> endTime;
        float BlinkLerpTime = 1; // 0 shows the default colours, 1 those of this entry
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
