#pragma once
#include "ui/window/window_base.h"

#include "engine/object_template.h"
#include "engine/ui/tween.h"

namespace yondel {

/// Shown while something loads.
class WaitUI : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Common; }
    void Open() override;
    void Close() override;

private:
    Field<std::vector<Ref<TweenAlpha>>> tweens{"tweens"}; // played when the window opens
    Field<std::vector<Ref<UIWidget>>> widgets{"widgets"}; // invisible once the window has closed
};

class CommonUIManager : public YondelBehaviour, public MonoInstance<CommonUIManager> {
public:
    /// Created on first use; null without a template.
    WaitUI* waitUI();
    void OnCreate() override { SetInstance(*this); }
    void OnDestroy() override;

private:
    Field<Template<WaitUI>> waitUIPrefab{"waitUIPrefab"};
    Ref<WaitUI> waiting;
};

/// Base of components that load something over several frames. The waiting UI is shown while any of them loads. Each
/// destroys itself when done; if it is switched off before that, it starts again when it is switched on.
class WaitUIControl : public YondelBehaviour {
public:
    virtual void LoadStart();
    bool IsComplete() const { return isComplete; }
    bool IsStarted() const { return isStarted; }
    void DestroyThis();
    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual Routine Load() = 0;

private:
    Routine WaitForReady();
    static inline std::vector<Ref<WaitUIControl>> controlList;
    Running waitForReady;
    bool isComplete = false;
    bool isStarted = false;
};

} // namespace yondel
