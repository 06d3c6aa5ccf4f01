/*
 * Grants groups of items and starts long automatic upgrades from the debug page. The grant buttons
 * build a list of codes and pass it to Grant, which reports the number sent. The upgrade buttons
 * read their input, gather characters where the upgrade needs them and call AskAndRun; after the
 * developer agrees, Run awaits the runner under a waiting screen and reports the text it returns.
 * buildupTarget is shared by the character upgrades and selects both the characters and the number
 * of retries.
 */
#include "tools/debug/pages/ui_debug_add_item.h"

#include "battle/formations/battle_formation_model.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "tools/debug_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/waiting.h"

namespace yondel {

namespace {

// The caption goes on the target button and the text into the questions. The retries are handed to
// GrowthRun; the question about equipment names them as the number of failures in a row after
// which a piece is skipped.
struct BuildupTarget {
    const char *caption, *text;
    int retries;
};
// The order is fixed by GetBuildupTargetCharacaters, which takes index 0 as all characters and
// index 2 as the first team only.
constexpr BuildupTarget buildupTargets[] = {{"全キャラ", "所持キャラクタ全員に処理を行います", 10},
    {"全チーム", "チームキャラクタ全員に処理を行います", 20}, {"チーム1", "チーム1のキャラクタに処理を行います", 30}};

void Report(const std::string& text) { CommonDialogManager::Open_Ok(text); }

/// Returns 0 if the text isn't a number.
std::int32_t NumberIn(const UIInput& input) { return Parse<std::int32_t>(input.Value()).value_or(0); }

void Merge(GrantLists::Codes& codes, const GrantLists::Codes& more)
{
    codes.insert(codes.end(), more.begin(), more.end());
}

} // namespace

// The target isn't reset here, so the label has to be set from the one that is still chosen.
void UIDebugAddItem::OnOpen()
{
    UpdateBuildupTargetButtonLabel();
    SetDebugMessage("");
}

namespace {

/// Requests the items, and reports how many different ones there were.
void Grant(const GrantLists::Codes& codes, std::string report, std::uint32_t count = 1)
{
    // The report moves into the callback because the answer may come after this function has
    // returned. Its {0} is filled with the number sent.
    GrantLists::Grant(codes, count, [report = std::move(report)](std::size_t sent) { Report(Format(report, sent)); });
}

} // namespace

void UIDebugAddItem::OnClickSendAllStackedItem()
{
    Grant(GrantLists::StackedItems(), "すべてのStackedItemを付与しました\n count:{0}");
}
void UIDebugAddItem::OnClickSendAllEquipment()
{
    Grant(GrantLists::Equipment(), "すべての装備品を付与しました\n count:{0}");
}
void UIDebugAddItem::OnClickSendAllYondelParts()
{
    Grant(GrantLists::YondelPartsAndBodies(), "すべてのLv1ヨンデルパーツとハウスを付与しました\n count:{0}");
}
void UIDebugAddItem::OnClickSendAllYondelFacility(int sendMaxLevel)
{
    const bool isMaxLevel = sendMaxLevel != 0;
    Grant(GrantLists::GetYondelFacilityItemCodes(isMaxLevel),
        isMaxLevel ? "最大レベルのヨンデル内装施設を{0}個付与しました。"
                   : "最低レベルのヨンデル内装施設を{0}個付与しました。");
}
void UIDebugAddItem::OnClickGodFacility()
{
    // Both lists go into one request, so there is one report with one total.
    GrantLists::Codes codes = GrantLists::GetGotItemCodes();
    Merge(codes, GrantLists::GetYondelFacilityItemCodes(true));
    Grant(codes, "神は{0}個の内装施設を付与しました");
}
void UIDebugAddItem::OnClickSendDebugItems()
{
    using enum ItemInventoryModel::CurrencyType;
    // Gold, crystal, the debug items and the runes share one count, so 1000 of each are requested.
    GrantLists::Codes codes = {ItemInventoryModel::GetCurrencyCode(Gold), ItemInventoryModel::GetCurrencyCode(Crystal)};
    Merge(codes, GrantLists::DebugItems());
    Merge(codes, GrantLists::GetRuneCodes());
    Grant(codes, "デバッグ用アイテムセットを付与しました\n count:{0}", 1000);
}
void UIDebugAddItem::OnClickAddAmulet()
{
    Grant({GameSettingsHelper::ProtectionItemCode}, "修練のお守りを付与しました\n count:{0}");
}
void UIDebugAddItem::OnClickSendAllCharacter(int rarity)
{
    // The text is built in two steps, because {0} is needed twice. Format puts in the rarity
    // first, and the {0} added afterwards is left for Grant: rarity 5 gives a text with ★5 that
    // still ends in count:{0}.
    Grant(GrantLists::GetAllCharacters("60", static_cast<std::uint32_t>(rarity)),
        Format("すべての★{0}ヒーローを付与しました\n count:", rarity) + "{0}");
}
void UIDebugAddItem::OnClickSendAllBeast(int rarity)
{
    Grant(GrantLists::GetAllCharacters("612", static_cast<std::uint32_t>(rarity)),
        Format("すべての★{0}ビーストを付与しました\n count:", rarity) + "{0}");
}

void UIDebugAddItem::OnClickSetLevel()
{
    // NumberIn gives 0 for text that isn't a number, so this one check refuses such text along
    // with 0 and negative levels.
    const std::int32_t level = NumberIn(*characterLevelInput);
    if (level <= 0) return Report("指定のLvがおかしいです。確認してください");
    const std::string command = Format("character alllevel {0}", level);
    // The command is sent only if the developer agrees; level 50 sends "character alllevel 50",
    // the same text that the question shows.
    CommonDialogManager::Open_OkCancel(
        "この処理は「全キャラクター」のみ有効です\n「" + command + "」を実行します\nよろしいですか？",
        [command] { DebugManager::SendDebugCommand(command); });
}

void UIDebugAddItem::OnClickBuildupTarget()
{
    // Wraps around after the last target: (2 + 1) % 3 = 0.
    buildupTarget = (buildupTarget + 1) % std::size(buildupTargets);
    UpdateBuildupTargetButtonLabel();
}

void UIDebugAddItem::UpdateBuildupTargetButtonLabel()
{
    buildupTargetLabel->SetText(buildupTargets[buildupTarget].caption);
}

// Index 0 returns the whole inventory. The others walk the slots of the formation teams, skip
// empty slots and take a character who is in several teams only once, so that nobody is upgraded
// twice in a run.
GrowthRun::Characters UIDebugAddItem::GetBuildupTargetCharacaters() const
{
    GrowthRun::Characters characters;
    if (buildupTarget == 0) {
        for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
            characters.push_back(character);
        return characters;
    }
    for (const BattleFormationTeam& team : BattleFormationModel::Get().BattleFormationInfo().FormationTeams) {
        for (const BattleFormationSlot& slot : team.FormationSlots)
            if (const auto character = slot.InventoryInfo(); character && !Holds(characters, character))
                characters.push_back(character);
        // Tested after the slots of a team were added, so index 2 ends with exactly the first
        // team.
        if (buildupTarget == 2) break;
    }
    return characters;
}

void UIDebugAddItem::SetDebugMessage(const std::string& text) { messageLabel->SetText(text); }

// The run is made before the question is asked, so a later click on the target button changes
// neither its characters nor its retries. WhileAlive ties both callbacks to this page, as they use
// its members.
void UIDebugAddItem::AskAndRun(const std::string& question, GrowthRun::Characters characters, Runner runner)
{
    const auto run = std::make_shared<GrowthRun>(std::move(characters), buildupTargets[buildupTarget].retries,
        WhileAlive(*this, [this](const std::string& text) { SetDebugMessage(text); }));
    CommonDialogManager::Open_OkCancel(
        DebugManager::Warning() + question, WhileAlive(*this, [this, run, runner = std::move(runner)] {
            // Agreeing to a second question while a run is under way starts nothing.
            if (running.Done()) running = StartRoutine(Run(run, runner));
        }));
}

// Takes the run and the runner by value, because the routine goes on after its caller has
// returned, and the runner works on a reference to the run.
Routine UIDebugAddItem::Run(std::shared_ptr<GrowthRun> run, Runner runner)
{
    std::string end;
    {
        // The block ends the waiting screen before the report opens.
        const Waiting waiting;
        end = co_await runner(*run);
    }
    SetDebugMessage("");
    Report(end);
}

void UIDebugAddItem::OnClickGodFacilitySet()
{
    if (!FieldManager::HasYondel()) return Report("ヨンデルを持っていません！先にヨンデルを取得してください！");
    // The list of characters is empty because this run furnishes the house and doesn't work on
    // characters.
    AskAndRun("内装自動設置機能です\n神＋αを振り込りこみます\n空いている内装スペースに順に配置していきます\n"
              "スペースがなくなった場合は設置されません\nこの処理を開始しますか？",
        {}, &FurnishYondel);
}

void UIDebugAddItem::OnClickFormationLevelup()
{
    const std::int32_t level = NumberIn(*formationLevelInput);
    if (level == 0) return Report("指定のフォーメーションレベルがおかしいです。確認してください");
    AskAndRun(Format("陣形をすべて取得し、レベルを上げます。\n処理を開始しますか？(目的の陣形レベル「{0}」)", level),
        {}, [level](GrowthRun& run) { return RaiseFormations(run, level); });
}

void UIDebugAddItem::OnClickEquipmentLimitbreak()
{
    const std::int32_t level = NumberIn(*limitBreakLevelInput);
    if (level == 0) return Report("指定の修練度がおかしいです。確認してください");
    // Gathered before the question, so the number of characters shown is the number that will be
    // handled.
    const auto characters = GetBuildupTargetCharacaters();
    const BuildupTarget& target = buildupTargets[buildupTarget];
    AskAndRun(Format("「{0}」({1}人)\n目的の修練値が高いほど処理時間が伸びます。\n"
                     "修練時、「{2}」連続で失敗するとスキップされます。\n処理を開始しますか？(目的の修練値「{3}」)",
                  target.text, characters.size(), target.retries, level),
        characters, [level](GrowthRun& run) { return BreakEquipmentLimits(run, level); });
}

void UIDebugAddItem::OnClickSkillLevelup()
{
    const std::int32_t level = NumberIn(*skillLevelInput);
    if (level == 0) return Report("指定のスキルレベルがおかしいです。確認してください");
    const auto characters = GetBuildupTargetCharacaters();
    AskAndRun(Format("「{0}」({1}人)\n処理を開始しますか？(目的のスキルレベル「{2}」)",
                  buildupTargets[buildupTarget].text, characters.size(), level),
        characters, [level](GrowthRun& run) { return RaiseSkills(run, level); });
}

void UIDebugAddItem::OnClickRuneSetup()
{
    const auto characters = GetBuildupTargetCharacaters();
    AskAndRun(Format("「{0}」({1}人)\n強化ボード毎に決められた覚醒値17付近まで設定します\n"
                     "覚醒ルーンが設置済みは処理しません\n最大レアリティ武器が自動で装備されます\n"
                     "ルーン処理を開始しますか？",
                  buildupTargets[buildupTarget].text, characters.size()),
        characters, &SetUpRunes);
}

namespace {
constexpr auto waitForTheEnd =
    "「{0}」\n処理を開始しますか？\n終了次第ダイアログが表示されますので、そのままお待ちください";
}

void UIDebugAddItem::OnClickAuxiliaryEquipment()
{
    // The rarity is read when the button is clicked, not when the developer agrees.
    AskAndRun(Format(waitForTheEnd, buildupTargets[buildupTarget].text), GetBuildupTargetCharacaters(),
        [rarity = NumberIn(*auxiliaryEquipmentRarityInput)](
            GrowthRun& run) { return FillAuxiliaryEquipment(run, rarity); });
}

void UIDebugAddItem::OnClickAnimaEnhance()
{
    AskAndRun(Format(waitForTheEnd, buildupTargets[buildupTarget].text), GetBuildupTargetCharacaters(), &EnhanceAnima);
}

} // namespace yondel
