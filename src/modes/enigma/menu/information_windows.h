/*
 * Declares the ranking, enemy and board windows that are opened from the campaign's menu. Each has
 * a SetUp meant to be called when the window is created, but the ranking window gets its data
 * later, from a reply. The enemy window owns its cells, and a tap on one of them leads back into
 * the window through the function handed over in SetUp.
 */
#pragma once
#include "masterdata/records.h"
#include "protocol/dungeons.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class RankingList;
class UIElementIcon;
class UIEnigmaSeasonTime;
class UIGuildHistory;

/// The rankings of the best guilds, of the guilds around the player's, and of the player's guild members.
class UIEnigmaRankingWindow : public FieldWindow {
public:
    void SetUp();

private:
    // topThirty and myGuild show guilds, guildMember shows players; UpdateRankingCells builds its
    // rows accordingly.
    enum class RankingType { topThirty, myGuild, guildMember };
    void OnCreate() override;
    void OnAppear() override;
    void UpdateRankingCells();

    Field<Ref<RankingList>> ranking{"ranking"};
    Field<std::vector<Ref<UIToggle>>> rankingTab{"rankingTab"};
    Field<Ref<UIEnigmaSeasonTime>> seasonTime{"seasonTime"};
    Tabs<RankingType> tabs;
    // Empty until the first reply, then replaced by each new one. It holds the data of all three
    // tabs.
    std::optional<A2C_response_enigma_ranking> answer;
};

class UIEnigmaEnemyInformationCell : public YondelBehaviour {
public:
    void SetUp(Row<MobData> mob, std::function<void()> onTap);
    void SetSelected(bool isSelected) { UIUtility::SetActive(selectedMark, isSelected); }
    void OnClickButton() { SafeInvoke(tapped); }
    void OnClickConditionResistInfo();

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
    Field<Ref<UILabel>> nameLabel{"cellNameLabel"};
    Field<Ref<SceneObject>> selectedMark{"selectedMark"};
    Handlers<&UIEnigmaEnemyInformationCell::OnClickButton, &UIEnigmaEnemyInformationCell::OnClickConditionResistInfo>
        handlers;
    // Null until SetUp, which is why the resistance button checks it first.
    Row<MobData> mobData;
    std::function<void()> tapped;
};

/// The monsters of a stage, with details of the chosen one.
class UIEnigmaEnemyInformationWindow : public FieldWindow {
public:
    void SetUp(std::uint32_t enigmaCode);

private:
    // A null cell means that nothing is chosen; the enemy's mob code is then not looked up.
    void Select(const UIEnigmaEnemyInformationCell* chosen, const EnigmaEnemyInformationData& enemy);

    Field<Template<UIEnigmaEnemyInformationCell>> cellBase{"cellBase"};
    Field<Ref<UITable>> table{"table"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, nameLabel{"nameLabel"}, descriptionLabel{"descriptionLabel"};
    CellList<UIEnigmaEnemyInformationCell> cells;
};

/// The message board of the guild's members for the campaign.
class UIEnigmaBoardWindow : public FieldWindow {
public:
    void SetUp();
    // Overridden to store the time of the last look before the window closes.
    void Close() override;

private:
    Field<Ref<UIGuildHistory>> uiGuildHistory{"uiGuildHistory"};
};

} // namespace yondel
