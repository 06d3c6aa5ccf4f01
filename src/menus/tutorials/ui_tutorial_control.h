#pragma once
#include "menus/tutorials/tutorial_type.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Opens the window of one tutorial and stays open as long as that does. Each request's callback is called once: when
/// the tutorial has ended, when there is none, or, but for those of battles, when another request takes its place.
class UITutorialControl : public WindowBase {
public:
    using TutorialType = yondel::TutorialType;
    using OnComplete = std::function<void()>;

    void RequestFieldTutorial(std::uint32_t tutorialCode, OnComplete onComplete);
    void RequestBattleTutorial(const std::string& eventName, std::uint32_t tutorialCode, OnComplete onComplete);
    void RequestMenuTutorial(const std::string& flagKey, std::function<void(bool isCutOff)> onComplete);
    /// Whether or not the settings list it.
    void RequestColosseumTutorial(TutorialType type, OnComplete onComplete);
    void RequestTutorialType(TutorialType type, OnComplete onComplete = {});
    std::uint32_t BattleTutorialCode = 0; // of the one that runs

    void Close() override;

private:
    struct TutorialSetting : Record {
        Field<std::uint32_t> code{"code"};
        Field<int> type{"type"};
    };
    using Settings = std::vector<TutorialSetting>;
    struct BattleTutorialSetting : Record {
        Field<std::string> battleEventName{"battleEventName"};
        Field<Settings> settings{"settings"};
    };

    static std::optional<WindowIndex> WindowOf(const Settings& settings, std::uint32_t code);
    void Activate(std::optional<WindowIndex> window, OnComplete onComplete) { Activate(window, onComplete, onComplete); }
    void Activate(std::optional<WindowIndex> window, OnComplete onComplete, OnComplete onReplaced);
    Routine Watch(WindowIndex window);

    Field<Settings> fieldTutorialSettingList{"fieldTutorialSettingList"};
    Field<std::vector<BattleTutorialSetting>> battleTutorialSettingList{"battleTutorialSettingList"};
    std::optional<WindowIndex> content;
    OnComplete OnComplate, onReplaced; // one of the two is called
    bool isUnseen = false;             // it was taken away, or failed, while it was being made
};

} // namespace yondel
