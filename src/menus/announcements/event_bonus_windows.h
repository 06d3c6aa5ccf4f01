#pragma once
#include "field/effects/effect_handle.h"
#include "menus/announcements/login_bonus_model.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace engine {
class UITweener;
}

namespace yondel {

class UIAvatarComponent;

/// One day of a stamp card.
class UIEventBonusItemCell : public YondelBehaviour {
public:
    void Setup(const EventBonusItemData& day, std::uint32_t today, bool showTodayStamp);
    void Stamp() { UIUtility::SetActive(achievementSprite, true); }
    void PlayEffect(EffectHandle& handle, int id, bool loops) const;
    std::uint32_t ArriveNumber = 0;

private:
    void OnDisable() override { pickupEffect.Release(); }

    Field<Ref<UILabel>> arrivalNumberLabel{"arrivalNumberLabel"};
    Field<Ref<SceneObject>> filter{"filter"}; // shown instead of an unknown item
    Field<Ref<SceneObject>> achievementSprite{"achievementSprite"}, achievedSprite{"achievedSprite"};
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    EffectHandle pickupEffect;
};

/// The stamp card of a login bonus. A character presents it in up to three lines of speech.
class UIEventBonusWindow : public WindowBase {
public:
    /// `isGive`: the player gets today's stamp now. The window closes by itself, and at once if `days` lacks
    /// `arrivalNumber`.
    void Play(
        Row<EventBonusData> bonus, const List<EventBonusItemData>& days, std::uint32_t arrivalNumber, bool isGive);
    void OnScreenTapped() { isTap = true; }
    void OnClickSkip() { isSkip = true; }
    void OnClickTabs(int week);
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    void OnAppear() override;
    void OnDisappear() override;
    Routine PlayResult(Row<EventBonusData> bonus, Row<EventBonusItemData> today, bool isGive);
    Routine LoadDecoration(std::uint32_t code);
    Routine UpdateAvatar(Row<EventBonusItemData> day);
    /// Shows a line of speech with a gesture until the player taps or skips.
    Routine Say(std::string_view message, std::uint32_t motionId);
    Routine MoveThenIdle(std::uint32_t motionId);
    void ShowWeek(std::uint32_t week, bool showTodayStamp);
    std::uint32_t WeekOf(std::uint32_t day) const;
    UIEventBonusItemCell* CellOf(std::uint32_t day) const;
    void PlayEffectOn(std::uint32_t day, EffectHandle& handle, int id, bool loops);

    Field<Ref<SceneObject>> createRoot{"createRoot"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, messageLabel{"messageLabel"};
    Field<Ref<UIAvatarComponent>> avatarComponent{"avatarComponent"};
    Field<Vec3> avaterViewPosition{"avaterViewPosition", Vec3(0)};
    Field<std::vector<Ref<UIEventBonusItemCell>>> itemCells{"itemCells"}; // the days of one page
    Field<std::vector<Ref<SceneObject>>> objTabRoots{"objTabRoots"}, objTabMarks{"objTabMarks"};
    Field<std::vector<Ref<UITweener>>> tweenTabStarts{"tweenTabStarts"}; // played when the page changes
    using Self = UIEventBonusWindow;
    Handlers<&Self::OnScreenTapped, &Self::OnClickSkip, &Self::OnClickTabs> handlers;
    BackKey<&Self::OnClickSkip> backKey;

    List<EventBonusItemData> nowEventItemDatas;
    std::uint32_t noArrivalNumber = 0, nowWeek = 0;
    bool isTap = false, isSkip = false, isTabPlay = false, isPlay = false;
    Running motion, decoration;
    EffectHandle todayEffect, reserveEffect;
};

/// One day in the summary.
class UIGotEventBonusItemCell : public YondelBehaviour {
public:
    void Setup(const EventBonusItemData& day, bool isNew);

private:
    Field<Ref<SceneObject>> blankIcon{"blankIcon"}, newIcon{"newIcon"};
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> arrivelNumberLabel{"arrivelNumberLabel"};
};

/// One bonus in the summary, with its days so far.
class UIGotEventBonusInfoPart : public YondelBehaviour {
public:
    void Setup(const EventBonusDataStruct& bonus);

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<UITable>> contentsTable{"contentsTable"};
    Field<Template<UIGotEventBonusItemCell>> itemCell{"itemCell"};
    CellList<UIGotEventBonusItemCell> cells;
};

/// A summary of all bonuses of the day.
class UIGotEventBonusWindow : public FieldWindow {
public:
    void Setup(std::vector<EventBonusDataStruct> bonuses);
    void OnClick();
    void OnClickClose() override { OnClick(); }

private:
    void OnDisappear() override { parts.Clear(); }

    Field<Ref<UITable>> table{"table"};
    Field<Template<UIGotEventBonusInfoPart>> infoPart{"infoPart"};
    Field<Ref<UIToggle>> toggle{"toggle"}; // "don't show this again"
    Handlers<&UIGotEventBonusWindow::OnClick> handlers;
    CellList<UIGotEventBonusInfoPart> parts;
};

} // namespace yondel
