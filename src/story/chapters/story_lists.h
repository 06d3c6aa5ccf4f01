#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIStoryRestriction : public YondelBehaviour {
public:
    UIStoryRestriction(); // defined where the classes of its widgets are complete
    void Setup(Row<CharacterStoryData> story);

private:
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<UILabel>> storyTitleLabel{"storyTitleLabel"};
};

/// Lists episodes of which only one can be in progress at a time.
class UIStoryRestrictionDetailWindow final : public FieldWindow {
public:
    UIStoryRestrictionDetailWindow(); // defined where the classes of its widgets are complete
    /// Lists the episodes that share a flag with this one.
    static void OpenRestrictionWindow(const CharacterStoryData& episode);

private:
    Field<Ref<UITable>> restrictionGrid{"restrictionGrid"};
    Field<Template<UIStoryRestriction>> cellTemplate{"cellTemplate"};
    CellList<UIStoryRestriction> cells;
};

class UIStoryConditionCell : public YondelBehaviour {
public:
    UIStoryConditionCell(); // defined where the classes of its widgets are complete
    void SetUp(const CharacterStoryConditionData& data, bool achieved);

private:
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UILabel>> title{"title"}, description{"description"};
    Field<Ref<SceneObject>> achievedStamp{"achievedStamp"};
};

/// A plain list of conditions.
class UIStoryConditionWindow final : public FieldWindow {
public:
    UIStoryConditionWindow(); // defined where the classes of its widgets are complete
    /// Achieved conditions are marked only for an active quest.
    void SetUp(List<CharacterStoryConditionData> conditions, bool activeQuest);

private:
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIStoryConditionCell>> baseCell{"baseCell"};
    CellList<UIStoryConditionCell> cells;
};

} // namespace yondel
