#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

class BattleObjectData;

/// The card of one formation or passive skill.
class UIBattlePassiveSkillEffectPanel final : public YondelBehaviour {
public:
    struct Entry {
        std::optional<IconData> icon; // the character that has the skill
        std::string name, description;
        bool isDailyBuff = false;
    };
    void Set(const Entry& entry);
    /// Slides the card in from `distance` beside its place, or out to there.
    void Slide(bool in, float distance, float seconds);

private:
    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<SceneObject>> card{"card"}, dailyBuffIcon{"dailyBuffIcon"};
};

/// Announces passive effects at the start of a battle, one column of cards at a time for each side.
class UIBattlePassiveSkillEffect final : public YondelBehaviour {
public:
    void Setup();

private:
    using Entries = std::vector<UIBattlePassiveSkillEffectPanel::Entry>;
    using Panels = std::vector<Ref<UIBattlePassiveSkillEffectPanel>>;
    Routine Present(Entries ofPlayer, Entries ofMonsters);
    Routine ShowColumn(Panels panels, Entries entries, float distance);

    Field<Panels> playerInfoPanels{"playerInfoPanels"}, mobInfoPanels{"mobInfoPanels"};
    Field<float> slideTime{"slideTime", 0.25f}, readingTime{"readingTime", 1.5f};
};

/// Announces by how much a skill strengthens the whole team.
class UIBattleTeamPassiveSkillEffect final : public YondelBehaviour {
public:
    void Setup();

private:
    static constexpr int limitUpper = 150, limitMax = 200; // percent
    Routine Present(int buffScale);

    /// Physical and magic attack, physical and magic defence, both attacks, both defences, hit points.
    Field<std::vector<Ref<SceneObject>>> types{"types"};
    Field<Ref<UILabel>> labelScale{"labelScale"};
};

} // namespace yondel
