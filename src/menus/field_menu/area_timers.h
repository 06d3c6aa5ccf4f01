#pragma once
#include "core/remaining_time_control.h"
#include "ui/forward.h"
#include "ui/ui_view.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Counts down to a time set by the server, in whole seconds. Visible from Show to Hide.
class FieldCountdown : public UIView {
public:
    bool IsShowing() const { return isShowing; }

protected:
    void Show(std::uint64_t limitTime);
    void Hide();
    virtual void Write(std::uint64_t seconds) = 0;
    void OnDisappear() override { Hide(); }

    Field<Ref<UILabel>> remainTimeLabel{"remainTimeLabel"};
    RemainingTimeControl countdown;

private:
    void OnUpdate() override;

    Field<Ref<SceneObject>> container{"container"};
    bool isShowing = false;
};

/// How long the player may still stay in this area.
class UIAreaRemainTime final : public FieldCountdown {
    void OnAppear() override;
    void Write(std::uint64_t seconds) override;

    bool isInstanceDungeon = false;
};

/// How long a party that has lost in a dungeon must wait.
class UIInstanceDungeonRespawnTimer final : public FieldCountdown {
    void OnAppear() override;
    void OnRespawnTime(std::uint64_t time);
    void Write(std::uint64_t seconds) override;

    bool hasCounted = false;
};

/// Says that the player's time in this area is over. The server waits until the player has been told.
class UIAreaTimeoutMessageWindow final : public WindowBase {
public:
    static void OpenAreaTimeoutMessageWindow();
    WindowTag GetTags() const override { return WindowTag::Field; }
    void SetUp(std::string_view areaName, std::shared_ptr<void> answer);

private:
    static constexpr float waitToCloseSecond = 3;
    void OnDisappear() override;

    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    std::shared_ptr<void> owedAnswer;
};

} // namespace yondel
