/*
 * Declares the plate over a field character, which combines content refreshed by events with a
 * position updated through Follow. The widgets, colours and sizes are held in Fields, each built
 * with its own name and in some cases a default.
 */
#pragma once
#include "field/objects/labels/head_up_label.h"
#include "masterdata/records.h"

#include <any>

namespace yondel {

class NpcFieldData;
class UIFieldAutopilotStatusIcon;
class UIFieldBattleStatusIcon;
class UIIcon;
struct WarModelPlayerInfo;

/// The name plate of another player, an NPC or a monster, with icons for their state.
class UIFieldCharacterInfo final : public HeadUpLabel {
public:
    // Travels inside the std::any of the ChangeAutopilotMode event, so a sender has to pass
    // exactly this type. ObjectId selects the plate that reacts, and Mode goes on to the autopilot
    // icon.
    struct ChangeAutopilotModeParameter {
        std::uint32_t ObjectId = 0, Mode = 0;
    };
    /// Updates the name, its colour and the icons, which depend on the player's strength and quests.
    void SetSpecInfo();
    void OnClickTalk();
    // A click on the quest icon does the same as one on the character: it stops the player and
    // touches the target.
    void OnClickQuest() { OnClickTalk(); }
    // Hides the icon that Flash shows. SetUp calls it as well, so that a new plate starts without
    // it.
    void OnActiveFinish();

private:
    void OnAppear() override;
    void SetUp() override;
    void Follow(float distance, Vec3 viewport) override;
    // Receives the events for the whole field and has to pick out those that concern its own
    // target.
    void OnFieldUIEvent(std::string_view event, const std::any& argument);

    void ShowMonster(const BattleTableData& battle);
    Color ColorOfPower(const BattleTableData& battle) const;
    void ShowWarEnemy();
    // Changes just the count of living characters; the root and the name's colour are set in
    // ShowWarEnemy.
    void UpdateWarEnemyInfo(const WarModelPlayerInfo& enemy);
    // Has to run again after each change of the name or the boss state, because the positions
    // aren't recomputed elsewhere.
    void Arrange(bool isBoss);
    void UpdateNpcIcons();
    std::string QuestSprite(const NpcFieldData& npc) const;
    void UpdateBlockObjectStateIcon();
    void Flash();

    /// The colour for monsters that are at most `Rate` times as strong as the player's party.
    struct SettingData : Record {
        // Useful rates are above 1, since a monster no stronger than the party gets the safe
        // colour before the list is searched.
        Field<float> Rate{"Rate"};
        Field<Color> FontColor{"FontColor"};
    };
    Field<std::vector<SettingData>> settingList{"settingList"};
    Field<Color> m_NpcLabelColor{"m_NpcLabelColor"}, m_PlayerLabelColor{"m_PlayerLabelColor"},
        monsterLabelColorBoss{"monsterLabelColorBoss"}, monsterLabelColorUnsafe{"monsterLabelColorUnsafe"},
        monsterLabelColorSafe{"monsterLabelColorSafe"}, warEnemyPlayerLabelColor{"warEnemyPlayerLabelColor"};
    Field<std::string> monsterIconSpriteUnsafe{"monsterIconSpriteUnsafe"},
        monsterIconSpriteSafe{"monsterIconSpriteSafe"}, questAcceptable{"questAcceptable"},
        questReceived{"questReceived"}, questClear{"questClear"}, npcColosseumQuest{"npcColosseumQuest"};
    Field<Ref<UISprite>> iconSprite{"iconSprite"}, joinSprite{"joinSprite"}, iconActive{"iconActive"},
        questIconSprite{"questIconSprite"}, npcSprite{"npcSprite"};
    Field<Ref<SceneObject>> fishBalloon{"fishBalloon"}, questUiRootObject{"questUiRootObject"},
        battlePowerObject{"battlePowerObject"}, warEnemyPlayerRootObject{"warEnemyPlayerRootObject"},
        campaignEffectObject{"campaignEffectObject"}, storyIconRoot{"storyIconRoot"}, npcSpriteRoot{"npcSpriteRoot"};
    Field<Ref<UILabel>> battlePowerLabel{"battlePowerLabel"},
        warEnemyPlayerAliveCharacterCountLabel{"warEnemyPlayerAliveCharacterCountLabel"};
    Field<Ref<UIIcon>> storyIcon{"storyIcon"};
    Field<Ref<UIFieldAutopilotStatusIcon>> autopilotStatusIcon{"autopilotStatusIcon"};
    Field<Ref<UIFieldBattleStatusIcon>> battleStatusIcon{"battleStatusIcon"};
    // The boss sizes and the normal ones are chosen together in Arrange by the battle's boss flag.
    Field<int> bossIconWidth{"bossIconWidth"}, bossIconHeight{"bossIconHeight"}, normalIconWidth{"normalIconWidth"},
        normalIconHeight{"normalIconHeight"}, bossFontSize{"bossFontSize"},
        iconSpriteMaximumDepth{"iconSpriteMaximumDepth", 100};
    Field<Vec3> bossIconPos{"bossIconPos", Vec3(0)}, normalIconPos{"normalIconPos", Vec3(0)};
    // The join icon sits m_joinOffsetX to the left of the main icon. Battle power is shown up to
    // and including battlePowerDisplayRange.
    Field<float> m_joinOffsetX{"m_joinOffsetX", 56}, battlePowerDisplayRange{"battlePowerDisplayRange"};
    Handlers<&UIFieldCharacterInfo::OnClickTalk, &UIFieldCharacterInfo::OnClickQuest,
        &UIFieldCharacterInfo::OnActiveFinish>
        handlers;
};

} // namespace yondel
