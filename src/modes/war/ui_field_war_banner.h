#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

struct WarGroupInfo;

/// A side of the war: the banner of its species, its name, and how many of its characters still stand.
class WarGroupBanner : public YondelBehaviour {
public:
    WarGroupBanner(); // where the classes of its widgets are known
    void Show(const WarGroupInfo& group);
    void ShowWithRemaining(const WarGroupInfo& group);

private:
    Field<Ref<UISprite>> bannerSprite{"bannerSprite"};
    Field<Ref<UILabel>> groupNameLabel{"groupNameLabel"}, remainingLabel{"remainingLabel"};
};

/// Over the field of a war: how it stands. A tap on a side lists its members.
class UIFieldWarBanner : public UIView {
public:
    void OnClickEnemyMemberList();
    void OnClickEnemyAllyList();

private:
    void OnAppear() override;
    void ShowSides();

    Field<Ref<SceneObject>> collectEnemy{"collectEnemy"}, collectAlly{"collectAlly"};
    Field<Ref<WarGroupBanner>> enemyBanner{"enemyBanner"}, allyBanner{"allyBanner"};
    Handlers<&UIFieldWarBanner::OnClickEnemyMemberList, &UIFieldWarBanner::OnClickEnemyAllyList> handlers;
};

} // namespace yondel
