#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIInstanceDungeonRoomList;

/// Asks for the password of a room. Whoever has opened it closes it when the player is in.
class UIInstanceDungeonPasswordInputWindow final : public FieldWindow {
public:
    UIInstanceDungeonPasswordInputWindow();
    void Setup(std::function<void(const std::string&)> onConfirm) { onClickConfirm = std::move(onConfirm); }
    void OnClickStartButton();

private:
    void OnCreate() override;
    void OnDisappear() override;

    Field<Ref<UIInput>> passwordInput{"passwordInput"};
    Handlers<&UIInstanceDungeonPasswordInputWindow::OnClickStartButton> handlers;
    std::function<void(const std::string&)> onClickConfirm;
};

/// The gate of a light dungeon: its boss, its rewards, and the rooms that are open.
class UIInstanceLightDungeonMenuWindow final : public FieldWindow {
public:
    UIInstanceLightDungeonMenuWindow();
    void Setup(std::uint32_t code);
    /// The codes of the items that it shows.
    static std::vector<std::uint64_t> RewardsOf(const InstanceDungeonData& dungeon);
    void OnClickSearchButton();
    void OnClickCreateButton();

private:
    void OnAppear() override;
    void ShowRewards();
    void ShowTitle();

    Field<Ref<UIInstanceDungeonRoomList>> roomList{"roomList"};
    Field<Ref<UILabel>> difficultyLabel{"difficultyLabel"}, bossDescriptionLabel{"bossDescriptionLabel"};
    Field<Ref<SceneObject>> noRoomObj{"noRoomObj"};
    Field<std::vector<Ref<UIItemDataIcon>>> personalRewardIcons{"personalRewardIcons"};
    Field<Ref<UITexture>> titleTexture{"titleTexture"};
    Field<Ref<UISprite>> bgSprite{"bgSprite"}, bossSprite{"bossSprite"};
    Handlers<&UIInstanceLightDungeonMenuWindow::OnClickSearchButton,
        &UIInstanceLightDungeonMenuWindow::OnClickCreateButton>
        handlers;
    Row<InstanceDungeonData> dungeonData;
};

} // namespace yondel
