#pragma once
#include "characters/models/actions/action_data.h"

namespace yondel {

/// Reads action files. File names have no ".txt", and a missing file has no actions. Unreadable rows are logged and
/// skipped. If that is the first row of an action, the whole action is skipped.
namespace ActionDataLoader {

/// Appends the actions for every variation and for this one. The first action of an id wins, also over those of later
/// files: a character's own file is loaded before the shared ones.
void LoadCSVActionObject(std::string_view fileName, ActionDatas& dataList, int parentActionVariation);

constexpr int ConvPersonCodeToActionVariation(std::uint32_t personCode) { return static_cast<int>(personCode % 100); }
Shared<ActionData> FindAction(const ActionDatas& dataList, std::uint64_t actionID);
inline bool IsActionExist(const ActionDatas& dataList, std::uint32_t actionID)
{
    return FindAction(dataList, actionID) != nullptr;
}
bool IsActionID_and_VariationExist(const ActionDatas& dataList, std::uint32_t actionID, int variation);

} // namespace ActionDataLoader

/// One action of a chain, with the times at which the next action may be requested.
struct ContinuousParam {
    std::uint32_t actionID = 0;
    float inputStartTime = 0, inputTime = 0, directInputTime = 0, autoInputTime = 0, waitStartTime = 0, waitTime = 0;
};

struct ContinuousAction {
    std::uint32_t continuousID = 0;
    std::vector<ContinuousParam> list_ContinuousParam;
};

namespace ContinuousDataLoader {
std::vector<ContinuousAction> LoadCSVContinuousActionObject(std::string_view fileName);
}

} // namespace yondel
