/*
 * Shows one tower with its floors, deck, score and ranking, and rebuilds itself on request. Reload
 * passes the stored towerEventCode back into SetUp, so a refresh takes the same path as the first
 * opening. OnUpdate drives the countdown, and OnDisappear drops `shown`, so a reply that was on
 * display no longer counts once the menu is hidden. Floor and deck cells come from templates
 * through `floors` and `deck`.
 */
#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "modes/shared/countdown_label.h"
#include "modes/shared/late_picture.h"
#include "modes/shared/mode_menu.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"

namespace yondel {

// Names are enough here because the header uses these types only by reference, by pointer or as
// template arguments. A source file that calls into them needs their full definitions.
class CharacterInventoryInfo;
class BareRankingList;
class UITowerTableCell;
struct TowerStructData;

/// A member of the tower's team.
class UITowerCharacterCell : public YondelBehaviour {
public:
    /// Without a character the cell is empty. Without `hp` the bar is hidden.
    void SetUp(const Shared<CharacterInventoryInfo>& character, std::optional<float> hp);

private:
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<UIProgressBar>> hpBar{"hpBar"};
};

/// One tower: its floors, the player's team and score, and the ranking.
class UITowerMenu : public ModeMenu {
public:
    // Must cope with the code that the menu already holds, since Reload calls it with exactly
    // that.
    void SetUp(std::uint32_t newTowerEventCode);
    void BattleStart();
    void OnClickTeamEditButton();
    // Leads to the same TowerHelp page as the help button of the tower select window.
    void OnClickHelpButton() { OpenPage(UIWebView::UrlType::TowerHelp); }
    void OnClickPointShopButton();
    void OnClickRewardButton();

private:
    enum class Tab { Player, Guild, Friend };
    // Carries no data of its own; what counts is whether the optional `shown` holds one.
    struct Shown : Tracked {};
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override { shown.reset(); }
    void OnUpdate() override { timeLeft.Update(); }
    void Reload() override { SetUp(towerEventCode); }
    /// None until the server has sent the player's progress.
    const TowerStructData* Tower() const;
    void Clear();
    void OnReceiveTowerPlayerData(std::uint32_t result);
    void ShowHead(const TowerStructData& tower);
    void ShowSchedule(const TowerStructData& tower);
    void ShowTower(const TowerStructData& tower);
    void ShowDeck();
    void UpdateTowerPoint();
    void RequestRanking(Tab tab);
    void ShowOwnRank(std::uint32_t rank);
    void OnBattleStart();
    void OnTapSkipFloor();

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, towerScoreLabel{"towerScoreLabel"},
        towerPointLabel{"towerPointLabel"}, towerCharacterCountLabel{"towerCharacterCountLabel"},
        maxCharacterCountLabel{"maxCharacterCountLabel"}, remainingTimeLabel{"remainingTimeLabel"},
        myRankLabel{"myRankLabel"};
    Field<Ref<UITexture>> titleTexture{"titleTexture"};
    Field<Ref<SceneObject>> scoreDisplayRoot{"scoreDisplayRoot"}, characterCountRoot{"characterCountRoot"},
        remainingDetailLabel{"remainingDetailLabel"}, shopButton{"shopButton"}, formationButton{"formationButton"},
        noPlayerRankDataLabel{"noPlayerRankDataLabel"};
    Field<Ref<UIButton>> battleButton{"battleButton"};
    Field<Ref<CarouselTableView>> towerFloorCarouselTable{"towerFloorCarouselTable"};
    Field<Ref<UIScrollView>> towerTableScrollView{"towerTableScrollView"};
    Field<Template<UITowerTableCell>> towerTableCell{"towerTableCell"};
    Field<Ref<UITable>> rootDeckContainer{"rootDeckContainer"};
    Field<Template<UITowerCharacterCell>> rootCharacterItem{"rootCharacterItem"};
    Field<Ref<UIToggle>> playerTab{"playerTab"}, guildTab{"guildTab"}, friendTab{"friendTab"};
    Field<Ref<BareRankingList>> ranking{"ranking"};
    Handlers<&UITowerMenu::BattleStart, &UITowerMenu::OnClickTeamEditButton, &UITowerMenu::OnClickHelpButton,
        &UITowerMenu::OnClickPointShopButton, &UITowerMenu::OnClickRewardButton>
        handlers;

    // The reward window reads a rank of 0 as no rank, which fits the starting value of `ownRank`.
    std::uint32_t towerEventCode = 0, ownRank = 0;
    std::optional<Shown> shown; // set while the menu shows the server's last reply
    Tabs<Tab> tabs;
    CarouselList<UITowerTableCell, Row<TowerFloorData>> floors;
    CellList<UITowerCharacterCell> deck;
    CountdownLabel timeLeft;
    LatePicture title;
};

} // namespace yondel
