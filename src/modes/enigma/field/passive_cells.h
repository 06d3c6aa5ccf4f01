#pragma once
#include "core/yondel_behaviour.h"
#include "modes/enigma/field_enigma_boss_data.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// A passive skill that is active in an enigma. Hidden if the master data lacks its code.
class UIEnigmaBuffCell : public YondelBehaviour {
public:
    void Setup(std::uint32_t passiveCode);

private:
    Field<Ref<UIIcon>> buffIcon{"buffIcon"};
    Field<Ref<UILabel>> buffNameLabel{"buffNameLabel"};
    Field<Ref<SceneObject>> arrowUp{"arrowUp"}, arrowDown{"arrowDown"};
    Field<Color> buffTextColor{"buffTextColor"}, debuffTextColor{"debuffTextColor"};
};

/// The passive skill that an order or a boss's defeat switches on or off. Of several, shows the first.
class UIEnigmaPassiveInfo : public YondelBehaviour {
public:
    /// False if there is none to show.
    bool Set(const PassiveCodeData& codes);

private:
    Field<Ref<UIEnigmaBuffCell>> passive{"passive"};
    Field<Ref<UILabel>> passiveTitleLabel{"passiveTitleLabel"};
    Field<Ref<SceneObject>> targetAllyIconObj{"targetAllyIconObj"}, targetEnemyIconObj{"targetEnemyIconObj"},
        passiveActivateIconObj{"passiveActivateIconObj"};
    Field<Ref<UIWidget>> passiveBackGroundSprite{"passiveBackGroundSprite"};
    Field<Color> defaultSpriteColor{"defaultSpriteColor"}, buffSpriteColor{"buffSpriteColor"},
        debuffSpriteColor{"debuffSpriteColor"};
};

/// Beside the large map: a boss's number, its health, and the effect of its defeat.
class UIEnigmaMediumBossInfoCell : public YondelBehaviour {
public:
    void SetUp(const FieldEnigmaBossData& boss);
    void SetActiveBuffRoot(bool isActive);

private:
    Field<Ref<UISprite>> numberSprite{"numberSprite"};
    Field<Ref<UIProgressBar>> bossHpBar{"bossHpBar"};
    Field<Ref<UIEnigmaPassiveInfo>> passiveInfo{"passiveInfo"};
    bool hasPassive = false;
};

} // namespace yondel
