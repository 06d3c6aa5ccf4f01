/*
 * Turns the text of action files and chain files into lists of actions and of continuous actions.
 * Both loaders hand a callback to ReadRows, which cuts the file into lines and columns and keeps
 * one unreadable line from ending the whole load. The callbacks remember between lines whether an
 * action or chain is open, so the order of lines matters: a row belongs to the nearest opening
 * line above it, and is dropped if that line was refused.
 */
#include "characters/models/actions/action_data_loader.h"

#include "characters/models/actions/action_columns.h"
#include "core/text/control_text.h"

#include "engine/asset.h"
#include "engine/log.h"

namespace yondel {

namespace {

/// Calls `read` with the first letter and the columns of each line.
void ReadRows(std::string_view fileName, const auto& read)
{
    if (fileName.empty()) return;
    const auto file = std::dynamic_pointer_cast<TextAsset>(LoadAsset(std::string(fileName) + ".txt"));
    if (!file) return;
    int number = 0;
    for (const std::string& line : ControlText::Lines(file->text)) {
        // Counted before any line is skipped, so that the number in a warning still fits the file.
        ++number;
        const std::vector<std::string_view> codes = Split(line, ",");
        // Blank lines and lines such as ",w" have no first letter, and codes[0][0] would read past
        // an empty view.
        if (codes[0].empty()) continue;
        try {
            read(codes[0][0], codes);
        } catch (const Error& error) {
            Log(LogKind::Warning, Format("{0}, line {1}: {2}", fileName, number, error.what()));
        }
    }
}

template <class Row> void AddRow(ActionData& action, ActionColumns codes)
{
    const auto row = std::make_shared<Row>();
    // Loaded before it is added: if Load throws, the action keeps no half-read row.
    row->Load(codes);
    action.list_action.push_back(row);
}

void AddRow(ActionData& action, char letter, ActionColumns codes)
{
    switch (letter) {
    case 'c':
        return AddRow<ActionMaterialColorData>(action, codes);
    case 'e':
        return AddRow<DrawEffectData>(action, codes);
    case 'f':
        return AddRow<ActionCharacterFaceData>(action, codes);
    case 's':
        return AddRow<SeData>(action, codes);
    case 't':
        return AddRow<TriggerData>(action, codes);
    case 'v':
        return AddRow<EventData>(action, codes);
    case 'w':
        return AddRow<ActionRealTimeTalkData>(action, codes);
    case 'z':
        return AddRow<ActionCameraEffectData>(action, codes);
    default:
        return; // skips comments and unknown rows
    }
}

} // namespace

void ActionDataLoader::LoadCSVActionObject(std::string_view fileName, ActionDatas& dataList, int parentActionVariation)
{
    // Points at the action that the Shared holds and not into dataList, whose elements move when
    // it grows.
    ActionData* open = nullptr;
    ReadRows(fileName, [&](char letter, ActionColumns codes) {
        if (letter != 'b') {
            if (open) AddRow(*open, letter, codes);
            return;
        }
        // Closed before Read, which may throw. Otherwise the rows of an unreadable action would go
        // to the action above it.
        open = nullptr;
        ActionData action = ActionData::Read(codes);
        if (action.variation != ActionData::EveryVariation && action.variation != parentActionVariation) return;
        // A refused action never enters dataList, so it doesn't use up its id: for variation 7, an
        // action 100 of variation 8 leaves 100 free for a later line.
        if (IsActionExist(dataList, action.actionID)) return;
        open = dataList.emplace_back(Shared<ActionData>::Make(std::move(action))).get();
    });
}

// Compares all 64 bits, so (1 << 32) + 10 finds nothing instead of action 10.
Shared<ActionData> ActionDataLoader::FindAction(const ActionDatas& dataList, std::uint64_t actionID)
{
    for (const auto& action : dataList)
        if (action->actionID == actionID) return action;
    return nullptr;
}

// Needs the very same variation: an action for every variation holds -1 and doesn't count as one
// for 7.
bool ActionDataLoader::IsActionID_and_VariationExist(const ActionDatas& dataList, std::uint32_t actionID, int variation)
{
    const auto action = FindAction(dataList, actionID);
    return action && action->variation == variation;
}

std::vector<ContinuousAction> ContinuousDataLoader::LoadCSVContinuousActionObject(std::string_view fileName)
{
    std::vector<ContinuousAction> actions;
    bool isOpen = false;
    ReadRows(fileName, [&](char letter, ActionColumns codes) {
        ColumnReader column(codes, 1);
        if (letter == 'i') {
            // Closed before the id is read, so that the p lines below an unreadable i line don't
            // join the chain above.
            isOpen = false;
            ContinuousAction action;
            column.Strict(action.continuousID);
            actions.push_back(action);
            isOpen = true;
        } else if (letter == 'p' && isOpen) {
            ContinuousParam p;
            column.Strict(p.actionID);
            for (float* time :
                {&p.inputStartTime, &p.inputTime, &p.directInputTime, &p.autoInputTime, &p.waitStartTime, &p.waitTime})
                column.Strict(*time);
            // Reached only when all seven numbers were readable; a shorter line adds nothing.
            actions.back().list_ContinuousParam.push_back(p);
        }
    });
    return actions;
}

} // namespace yondel
