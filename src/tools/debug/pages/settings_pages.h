#pragma once
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// Opens other scenes, and sets how many seconds a new connection waits after the last one has ended.
class UIDebugDefault final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnDisappear() override;
    void OnClickGoToiOSTest();
    void OnClickGoToScene();
    void OnClickGoToTitle();
    void OnClickFigures();

    Field<std::string> SceneName{"SceneName"};
    Field<Ref<UIInput>> connectionWaitTimeInput{"connectionWaitTimeInput"};
    using Self = UIDebugDefault;
    Handlers<&Self::OnClickGoToiOSTest, &Self::OnClickGoToScene, &Self::OnClickGoToTitle, &Self::OnClickFigures>
        handlers;
};

/// Changes this device's settings, and makes its one-time notices appear again.
class UIDebugConfig final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnSubmitFpsInput();
    void OnToggleEnableDragEffect();
    void OnToggleEnableFrequentlyUsedFieldUICache() {} // has no effect
    void OnClickNeedDisplayCharacterMenuPopup();
    void OnClickNeedDisplayMonsterInventoryFullPopup();
    void OnClickClearDirecChatHistoryClear();
    void OnClickChatSettingClear();

    Field<Ref<UIInput>> fpsInput{"fpsInput"};
    Field<Ref<UIToggle>> enableDragEffectToggle{"enableDragEffectToggle"};
    using Self = UIDebugConfig;
    Handlers<&Self::OnSubmitFpsInput, &Self::OnToggleEnableDragEffect, &Self::OnToggleEnableFrequentlyUsedFieldUICache,
        &Self::OnClickNeedDisplayCharacterMenuPopup, &Self::OnClickNeedDisplayMonsterInventoryFullPopup,
        &Self::OnClickClearDirecChatHistoryClear, &Self::OnClickChatSettingClear>
        handlers;
};

} // namespace yondel
