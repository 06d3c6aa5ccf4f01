#pragma once
#include "core/shared.h"
#include "menus/area_kind.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

#include <set>

namespace engine {
class TweenAlpha;
class TweenPosition;
} // namespace engine

namespace yondel {

struct FeedBaseInfo;

struct FieldMember {
    std::uint32_t accountId = 0;
    std::string name;
    std::string_view statusSprite;
    std::uint32_t statusNum = 0; // in a war: battles that the member may still fight

    static std::string_view SpriteInInstanceDungeon(std::uint32_t status);
    static std::string_view SpriteInWar(std::uint32_t status);
    /// The members of the player's group, in the order in which they are shown.
    static std::vector<FieldMember> Of(AreaKind area);
};

class UIFieldMenuMemberListCell : public YondelBehaviour {
public:
    void Setup(const FieldMember& member, bool isNewMember);
    /// Folds the cell at once, so that only its icon shows.
    void SetClose() { Fold(true, 0); }
    void OnListOpen(bool isOpen) { Fold(!isOpen, 0.5f); }

private:
    void Fold(bool isFolded, float seconds);
    void StopBlinking();

    Field<Ref<UISprite>> statusIcon{"statusIcon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, statusNumLabel{"statusNumLabel"};
    Field<Ref<TweenScale>> scaleAnimation{"scaleAnimation"}; // played forward to fold
    Field<Ref<TweenAlpha>> alphaAnimation{"alphaAnimation"};
};

/// At the side of the screen in a dungeon, a war or an enigma: the members of the group with their status.
class UIFieldMenuMemberList : public WindowBase {
public:
    static inline bool IsMemberListOpen = true;

    UIFieldMenuMemberList();
    WindowTag GetTags() const override { return WindowTag::Field; }
    void ShowMembers(const std::vector<FieldMember>& members);

    void OnClickOpenAndClose();
    void OnClickDetail();
    void OnClickPickupFeedButton();

private:
    void OnAppear() override;
    void OnDisappear() override { OnFinishFieldSightNotification(); }
    void HearFieldSight();
    void SetupList();
    void SetButtonSprite();
    void SetEnigmaScoreLabel();
    void UpdateAllFeedInfo();
    void OnFinishFieldSightNotification();

    Field<Template<UIFieldMenuMemberListCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UIGrid>> grid{"grid"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UIButton>> openCloseButton{"openCloseButton"}, detailButton{"detailButton"};
    /// Each of these tweens hides its part of the list when played forward.
    Field<Ref<TweenAlpha>> detailTween{"detailTween"}, pickupFeedTween{"pickupFeedTween"},
        enigmaScoreTween{"enigmaScoreTween"};
    Field<Ref<SceneObject>> pickupFeedButton{"pickupFeedButton"}, enigmaScoreRoot{"enigmaScoreRoot"};
    Field<Ref<UILabel>> pickupFeedLabel{"pickupFeedLabel"}, enigmaScoreLabel{"enigmaScoreLabel"};
    Handlers<&UIFieldMenuMemberList::OnClickOpenAndClose, &UIFieldMenuMemberList::OnClickDetail,
        &UIFieldMenuMemberList::OnClickPickupFeedButton>
        handlers;

    AreaKind fieldMode = AreaKind::Plain;
    CellList<UIFieldMenuMemberListCell> memberCells;
    std::set<std::uint32_t> oldPlayerIdList;
    Shared<FeedBaseInfo> pickupFeed;
};

/// A member in the windows of an instance dungeon.
class UIFieldMenuMemberListDetailCell : public Component {
public:
    void Setup(const instancedungeon_account_data_struct& data);

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, contributionLabel{"contributionLabel"},
        guildNameLabel{"guildNameLabel"};
    Field<Ref<UISprite>> statusIcon{"statusIcon"};
    Field<Ref<UIIcon>> guildFlagIcon{"guildFlagIcon"};
};

} // namespace yondel
