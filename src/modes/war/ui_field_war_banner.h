#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

struct WarGroupInfo;

/// A side of the war: the banner of its species, its name, and the number of its characters who are alive.
class WarGroupBanner : public YondelBehaviour {
public:
    WarGroupBanner(); // defined where its widgets' classes are complete
    void Show(const WarGroupInfo& group);
    void ShowWithRemaining(const WarGroupInfo& group);

private:
    Field<Ref<UISprite>> bannerSprite{"bannerSprite"};
    Field<Ref<UILabel>> groupNameLabel{"groupNameLabel"}, remainingLabel{"remainingLabel"};
};

/// The state of the war, shown over the field. A tap on a side lists its members.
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
