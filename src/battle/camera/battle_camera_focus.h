#pragma once
#include "core/common.h"
#include "core/shared.h"

#include "engine/math.h"

#include <set>

namespace yondel {

class BattleObjectData;
class BattleSkillParam;

/// Chooses where the automatic battle camera looks: at the largest group of the player's heroes, for a while at a hero
/// who is in danger or has a skill ready, or toward a yondel that is taking damage.
class BattleCameraFocus {
public:
    static constexpr float AUTO_TARGET_FINISH_TIME = 5, AUTO_TARGET_CHARA_LIMIT_HP = 0.1f;
    static constexpr int DANGER_YONDEL_NEAR_LEVEL = 10; // a yondel in danger counts as this many heroes

    static bool IsFocusTargetableCharacter(const BattleObjectData& fighter);
    void AddCharacter(BattleObjectData& hero);
    void AddYondel(BattleObjectData& yondel);
    /// Adds the fighter if they belong to the same player as those added before.
    void OnBattleCharacterAppear(BattleObjectData& fighter);
    void OnBattleCharacterDisappear(BattleObjectData& fighter);

    /// The middle of the living heroes.
    std::optional<Vec3> Middle() const;
    /// With a heat map range the field is divided into three rows and columns, and only the fullest cell counts.
    std::optional<Vec3> LookPosition(float deltaTime, Vec2 heatMapRange, bool isRaid);
    BattleObjectData* FallenYondel() const;
    void DropFocus() { autoForcusTargetData = nullptr; }

private:
    std::vector<Vec3> LivingPlaces() const;
    BattleObjectData* ChooseFocus();

    struct Yondel {
        Ref<BattleObjectData> data;
        std::uint32_t lastHp;
    };
    std::vector<Ref<BattleObjectData>> FocusTargetCharacters;
    std::vector<Yondel> FocusTargetYondels;
    std::set<Shared<BattleSkillParam>> announcedSkills;
    Ref<BattleObjectData> autoForcusTargetData;
    float autoForcusTime = 0;
};

} // namespace yondel
