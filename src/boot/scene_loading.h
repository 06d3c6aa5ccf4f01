#pragma once
#include "boot/yondel_scene_manager.h"
#include "masterdata/records.h"
#include "ui/layout/ui_line_up.h"
#include "ui/window/window_base.h"

#include "engine/object_template.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_anchor.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_progress_bar.h"

namespace yondel {

/// A dot that stands for one tip.
class UISceneLoadingTipsCountItem : public YondelBehaviour {
public:
    void Set(int index, bool selected);

private:
    Field<Ref<UILineUpItem>> lineupItem{"lineupItem"};
    Field<Ref<UISprite>> countSprite{"countSprite"};
    Field<std::string> selectedSpriteName{"selectedSpriteName"}, unselectedSpriteName{"unselectedSpriteName"};
};

/// The loading screen: shows the progress of a change of scene, and tips that the player can page through.
class UISceneLoading : public WindowBase {
public:
    using GameSceneType = YondelSceneManager::GameSceneType;
    /// Features that must not interrupt a change of scene check this.
    static inline bool IsUISceneAwakeAndLoading = false;

    /// Chooses a tip for this change of scene. If the same change is reported again, the tip stays.
    void SetGameSceneType(GameSceneType prev, GameSceneType now);
    /// From 0 to 1. The bar moves there smoothly and never backwards, unless `isImmediate` is set.
    void SetProgress(float rate, bool isImmediate = false);
    void ShowTips(bool show);
    bool showTips() const { return hasTips; }
    void NextTips() { SetTipsIndex(StepFrom(1)); }
    void PrevTips() { SetTipsIndex(StepFrom(-1)); }
    void SetTipsIndex(int index);
    void SetRumdomTips();
    void OnClickNextTips();
    void OnClickPrevTips();
    void OnClickBackGround() { OnClickNextTips(); }

    void Close() override;
    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    int StepFrom(int way) const;
    void UpdateTipsLabel();
    void UpdateList();
    Routine MakeDots();
    Routine ResetStampSpritePosition();
    void DisplayProgress(float rate);

    Field<Ref<UILabel>> tipsLabel{"tipsLabel"}, titleLabel{"titleLabel"};
    Field<Ref<UIWidget>> tipsLabelBase{"tipsLabelBase"};
    Field<Ref<SceneObject>> tipsArea{"tipsArea"};
    Field<Template<UISceneLoadingTipsCountItem>> SceneLoadingTipsCountPrefab{"SceneLoadingTipsCountPrefab"};
    Field<Ref<UILineUp>> tipsCountListup{"tipsCountListup"};
    // Each dot counts as one frame's duration. When they add up to this many seconds, the next dots wait for the next
    // frame.
    Field<float> listCreateBreakTime{"listCreateBreakTime", 0.2f};
    Field<Ref<UIProgressBar>> loadingProgressBar{"loadingProgressBar"};
    Field<Ref<UILabel>> loadingProgressBarLabel{"loadingProgressBarLabel"};
    Field<float> loadingProgressBarSpeed{"loadingProgressBarSpeed", 0.04f};
    Field<Ref<SceneObject>> nextTipsButton{"nextTipsButton"}, prevTipsButton{"prevTipsButton"};
    Field<bool> isTipsLoop{"isTipsLoop", true};
    Field<Ref<UIAnchor>> stampSpriteUIAnchor{"stampSpriteUIAnchor"};
    Field<Ref<TweenPosition>> stampSpriteTweenPosition{"stampSpriteTweenPosition"};
    Field<Ref<SceneObject>> defaultYondelAnimationObject{"defaultYondelAnimationObject"},
        warpYondelAnimationObject{"warpYondelAnimationObject"};
    Handlers<&UISceneLoading::OnClickNextTips, &UISceneLoading::OnClickPrevTips, &UISceneLoading::OnClickBackGround>
        handlers;

    struct Tip {
        std::string title, text;
    };
    struct Change {
        GameSceneType prev, now;
        int tutorialState;
        friend bool operator==(const Change&, const Change&) = default;
    };
    static std::vector<Tip> GetTipsList(const Change& change);
    std::optional<Change> shownFor;
    std::vector<Tip> tips;
    std::vector<Ref<UISceneLoadingTipsCountItem>> dots;
    Running makingDots, placingStamp;
    bool hasTips = false;
    int showTipsIndex = -1; // -1: none
    float targetProgress = 0;
};

/// A numbered loading picture.
class UILoadingImage : public YondelBehaviour {
public:
    void SetupPicture(int picture_id);

private:
    Field<Ref<UISprite>> sprite{"sprite"};
    Field<std::shared_ptr<Atlas>> sourceAtlas{"sourceAtlas"}; // the layout of the pictures
    int pictureId = 0;
};

} // namespace yondel
