#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

#include <deque>

namespace yondel {

/// A banner over the field or a battle.
struct NotifyInfo {
    /// A notice of a dungeon or a war is dropped if the player has left it before the notice's turn.
    enum class ContentsType { None, InstanceDungeon, War, Enigma, NormalBattle };
    enum class Look { Message, Time, Celebration };
    ContentsType contentsType = ContentsType::None;
    std::string text;
    std::optional<IconData> icon{};
    std::uint32_t score = 0;
    Look look = Look::Message;
};

/// Shows banners one after the other.
class UIInstanceDungeonNotificationWindow : public WindowBase {
public:
    /// Opens the window if necessary.
    static void Add(NotifyInfo notice);
    static void AddBattleFieldInfo(std::string message)
    {
        Add({NotifyInfo::ContentsType::NormalBattle, std::move(message)});
    }
    WindowTag GetTags() const override { return WindowTag::Notification | WindowTag::Battle; }

private:
    void OnAppear() override;
    void OnDisappear() override { effect.Release(); }
    Routine ShowAll();
    void ShowNotification(const NotifyInfo& notice);

    Field<Ref<UIPanel>> banner{"banner"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"}, limitTimeLabel{"limitTimeLabel"},
        enigmaScoreLabel{"enigmaScoreLabel"};
    Field<Ref<UIItemDataIcon>> iconSprite{"iconSprite"};
    std::deque<NotifyInfo> infoList;
    EffectHandle effect;
    bool isLoading = false; // banners pause behind the loading screen
};

/// Creates the banners of dungeons, wars and the enigma while the field exists.
class UIInstanceDungeonNotification : public UIView {
    void OnAppear() override;
    void HearDungeon();
    void HearWar();
    void HearEnigma();
};

} // namespace yondel
