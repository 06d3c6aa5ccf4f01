#pragma once
#include "menus/tutorials/tutorial_type.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Opens the window of one tutorial and stays open as long as that does. Each request's callback is called once: when
/// the tutorial has ended, when there is none, or when another request replaces it (but not for battle tutorials).
class UITutorialControl : public WindowBase {
public:
    using TutorialType = yondel::TutorialType;
    using OnComplete = std::function<void()>;

    void RequestFieldTutorial(std::uint32_t tutorialCode, OnComplete onComplete);
    void RequestBattleTutorial(const std::string& eventName, std::uint32_t tutorialCode, OnComplete onComplete);
    void RequestMenuTutorial(const std::string& flagKey, std::function<void(bool isCutOff)> onComplete);
    /// Also opens tutorials that the settings don't list.
    void RequestColosseumTutorial(TutorialType type, OnComplete onComplete);
    void RequestTutorialType(TutorialType type, OnComplete onComplete = {});
    std::uint32_t BattleTutorialCode = 0; // the running battle tutorial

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
    void Activate(std::optional<WindowIndex> window, OnComplete onComplete)
    {
        Activate(window, onComplete, onComplete);
    }
    void Activate(std::optional<WindowIndex> window, OnComplete onComplete, OnComplete onReplaced);
    Routine Watch(WindowIndex window);

    Field<Settings> fieldTutorialSettingList{"fieldTutorialSettingList"};
    Field<std::vector<BattleTutorialSetting>> battleTutorialSettingList{"battleTutorialSettingList"};
    std::optional<WindowIndex> content;
    OnComplete OnComplate, onReplaced; // one of the two is called
    bool isUnseen = false;             // the window was removed, or failed to load, before it opened
};

} // namespace yondel
