#pragma once
#include "masterdata/records.h"
#include "modes/shared/late_picture.h"
#include "modes/shared/mode_menu.h"
#include "ui/forward.h"

namespace yondel {

class UIInstanceDungeonRoomList;

/// With its difficulty, unless it is a light one.
std::string DungeonTitle(const InstanceDungeonData& dungeon);

/// Base of the gates of both kinds of instance dungeon: the boss, the rewards, and the rooms that are open.
class DungeonMenu : public ModeMenu {
public:
    /// It closes for a dungeon that the master data don't have.
    void Setup(std::uint32_t code);
    /// The codes of the items that it shows.
    static std::vector<std::uint64_t> RewardsOf(const InstanceDungeonData& dungeon);
    void OnClickSearchButton();
    void OnClickCreateButton();

protected:
    DungeonMenu(); // where the classes of its widgets are known
    void OnAppear() override;
    /// Heirs call it.
    void Reload() override;
    /// Goes on when the player gives the ticket.
    void AskForTicket(std::function<void()> then) const;

    Field<Ref<UIInstanceDungeonRoomList>> roomList{"roomList"};
    Field<Ref<UIItemDataIcon>> bossIcon{"bossIcon"};
    Row<InstanceDungeonData> dungeonData;

private:
    Field<Ref<UILabel>> subTitleNameLabel{"subTitleNameLabel"}, bossNameLabel{"bossNameLabel"},
        difficultyLabel{"difficultyLabel"}, bossDescriptionLabel{"bossDescriptionLabel"};
    Field<Ref<SceneObject>> noRoomObj{"noRoomObj"};
    Field<std::vector<Ref<UIItemDataIcon>>> personalRewardIcons{"personalRewardIcons"};
    Field<Ref<UITexture>> titleTexture{"titleTexture"};
    Field<Ref<UISprite>> bgSprite{"bgSprite"};
    Handlers<&DungeonMenu::OnClickSearchButton, &DungeonMenu::OnClickCreateButton> gateHandlers;
    LatePicture title;
};

} // namespace yondel
