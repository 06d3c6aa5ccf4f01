#pragma once
#include "core/shared.h"
#include "field/effects/effect_handle.h"
#include "items/equipment/board/board_pan_and_zoom.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;

/// One node of the anima board (closed, next to be opened, or open) with its part of the line that joins the nodes.
class UIAnimaEnhanceCheckPoint : public YondelBehaviour {
public:
    void Setup(const CharacterInventoryInfo& character, const AnimaEnhanceData& data, std::function<void()> onClick);
    /// Plays the animation of a node that has just been opened.
    Routine PlayOpening();
    Transform& Center() const;
    void OnClickCheckPoint() { SafeInvoke(OnClickEvent); }

private:
    Field<Ref<SceneObject>> SmallRoot{"SmallRoot"}, LargeRoot{"LargeRoot"};
    Field<std::vector<Ref<SceneObject>>> nextMarks{"nextMarks"}, openedMarks{"openedMarks"};
    Field<Ref<UIIcon>> skillIcon{"skillIcon"};
    Field<Ref<UILabel>> numberLabel{"numberLabel"};
    Field<Ref<TweenScale>> openTween{"openTween"};
    Handlers<&UIAnimaEnhanceCheckPoint::OnClickCheckPoint> handlers;
    std::function<void()> OnClickEvent;
};

/// A character's anima board, one page at a time. Sizes in the layout are those at the nearest zoom.
class UIAnimaEnhanceWindow : public FieldWindow, BoardPanAndZoom {
public:
    void Setup(const Shared<CharacterInventoryInfo>& character);
    void OnClickLeftArrow() { ChangePage(CurrentPageIndex - 1); }
    void OnClickRightArrow() { ChangePage(CurrentPageIndex + 1); }
    void OnClickLookValue();

private:
    using This = UIAnimaEnhanceWindow;
    void OnAppear() override;
    void OnDisappear() override { effectController.Release(); }
    void OnUpdate() override { UpdatePosition(); }

    masterdata::Table<std::uint32_t, AnimaEnhanceData> CheckPointDataDic() const;
    /// How many nodes a page shows: never more than the template has.
    int PageSize() const { return std::clamp<int>(checkPointAmountInOnPage, 1, std::max(int(checkPoints.size()), 1)); }
    void ChangePage(int page);
    void OnClickCheckPoint(const AnimaEnhanceData& data);
    void RequestChangeCheckPointSkill(std::uint32_t checkpointCode, std::uint32_t newCode);
    template <class Reply, class Request> Routine Enhance(Request request, std::uint32_t checkpointCode);
    Routine OpenSuccessProcessing(std::uint32_t checkpointCode);

    Field<Ref<SceneObject>> checkPointRoot{"checkPointRoot"};
    Field<int> checkPointAmountInOnPage{"checkPointAmountInOnPage", 10};
    Field<Ref<SceneObject>> stageSelector{"stageSelector"}, leftArrow{"leftArrow"}, rightArrow{"rightArrow"};
    Field<Ref<UILabel>> pageTitleLabel{"pageTitleLabel"}, progressLabel{"progressLabel"}, nameLabel{"nameLabel"};
    Field<Ref<UIItemDataIcon>> itemDataIcon{"itemDataIcon"};
    Field<Ref<AnimationPlayer>> boardAnimation{"boardAnimation"};
    Handlers<&This::OnClickLeftArrow, &This::OnClickRightArrow, &This::OnClickLookValue> handlers;
    Shared<CharacterInventoryInfo> CharaInventoryInfo;
    std::vector<Ref<UIAnimaEnhanceCheckPoint>> checkPoints; // the nodes of the template
    int CurrentPageIndex = 0;
    EffectHandle effectController;
};

} // namespace yondel
