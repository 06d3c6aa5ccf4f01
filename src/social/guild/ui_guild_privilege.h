#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The discounts for members of a guild with this level.
class UIGuildPrivilege : public YondelBehaviour {
public:
    void Setup(std::uint32_t guildLevel);
    void OnClickDetailWindow();

private:
    Field<std::vector<Ref<UILabel>>> privilegeLabels{"privilegeLabels"}, percentLabels{"percentLabels"};
    Handlers<&UIGuildPrivilege::OnClickDetailWindow> handlers;
    std::uint32_t level = 0;
};

/// A guild level with its six discounts, in percent.
class UIGuildPrivilegeParamCell : public YondelBehaviour {
public:
    void SetUp(const GuildPrivilegeData& data, bool isSelect);

private:
    Field<Ref<UILabel>> LevelLabel{"LevelLabel"};
    Field<std::vector<Ref<UILabel>>> ParamLabel{"ParamLabel"};
    Field<Ref<SceneObject>> selectMark{"selectMark"};
};

/// The privileges of all levels.
class UIGuildPrivilegeWindow final : public FieldWindow {
public:
    void Setup(std::uint32_t level);

private:
    Field<std::vector<Ref<UILabel>>> typeCellLabelList{"typeCellLabelList"};
    Field<Ref<UITable>> mainTable{"mainTable"};
    Field<Template<UIGuildPrivilegeParamCell>> baseParamCell{"baseParamCell"};
    CellList<UIGuildPrivilegeParamCell> cells;
};

} // namespace yondel
