#pragma once
#include "masterdata/records.h"
#include "modes/shared/late_picture.h"
#include "modes/shared/mode_menu.h"
#include "ui/forward.h"

namespace yondel {

class UIInstanceDungeonRoomList;

/// The dungeon's name; for dungeons of type Normal also the difficulty.
std::string DungeonTitle(const InstanceDungeonData& dungeon);

/// Base of the menus of both types of instance dungeon: the boss, the rewards, and the open rooms.
class DungeonMenu : public ModeMenu {
public:
    /// Closes the menu if the master data lacks the dungeon.
    void Setup(std::uint32_t code);
    /// The codes of the items that the menu shows as rewards.
    static std::vector<std::uint64_t> RewardsOf(const InstanceDungeonData& dungeon);
    void OnClickSearchButton();
    void OnClickCreateButton();

protected:
    DungeonMenu(); // defined where its widgets' classes are complete
    void OnAppear() override;
    /// Subclasses that override this must call it.
    void Reload() override;
    /// `then` is called when the player agrees to pay the ticket.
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
