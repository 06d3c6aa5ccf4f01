/*
 * Two developer pages that find characters in the master data and grant them to the player as
 * items. The name page collects matching rows per base character in a local map, fills one cell
 * for each, and every cell copies its view for later clicks. The passive skill page builds its
 * lists once in OnCreate; after that the search text, the monster toggle and two selection sets
 * decide what is shown. A click changes a set first and then refills the lists, because cells read
 * their check marks from the sets while they are filled. Grants from both pages go through
 * GrantItems.
 */
#include "tools/debug/pages/character_search_pages.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "tools/debug/item_grants.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"

namespace yondel {

// Takes one entry of CanGetRaritys: the key becomes the label, and the value is kept as the item
// code that a click grants once.
void UIDebugAddCharaItemSendChara::SetUp(const std::pair<const std::int32_t, std::uint64_t>& rarityAndCode)
{
    label->SetText(Format("★{0}", rarityAndCode.first));
    code = rarityAndCode.second;
}
void UIDebugAddCharaItemSendChara::OnClickAddChara() { GrantItems({{code, 1}}); }

void UIDebugAddCharaItemCell::SetUp(const CharaItemCellView& view)
{
    // The copy is needed because the view belongs to a map that is local to the search, while the
    // two grant buttons read BaseCode later.
    currentView = view;
    nameLabel->SetText(view.Name);
    buttons.Fill(addCharaButtonTable, addCharaButtonPrefab, view.CanGetRaritys, &UIDebugAddCharaItemSendChara::SetUp);
}

/// Grants the items for all evolutions of the character.
void UIDebugAddCharaItemCell::OnClickAddEvoItem()
{
    // Entries are appended as they come, so an item that two evolutions cost appears twice in the
    // list, each time with its own count.
    ItemGrants grants;
    for (const auto& character : CharacterTableHelper::GetByBaseCharacterCodes(currentView.BaseCode))
        for (const EvolutionCostData& cost :
            EvolutionCostTableHelper::GetEvolutionCostItems(OrEmpty(character->evolution).evolutionCostCode))
            grants.emplace_back(cost.itemCode, cost.count);
    GrantItems(grants);
}
void UIDebugAddCharaItemCell::OnClickAddEquipItem()
{
    // Adds two entries of count 1 for each row of the base character, one per default slot.
    // Equipment shared by several rows is therefore listed once for each of them.
    ItemGrants grants;
    for (const auto& character : CharacterTableHelper::GetByBaseCharacterCodes(currentView.BaseCode))
        for (const std::uint64_t code : {character->defaultSlot1EquipItem, character->defaultSlot2EquipItem})
            grants.emplace_back(code, 1);
    GrantItems(grants);
}

// Runs only on a click, and an empty word leaves the cells of the previous search in place.
void UIDebugAddCharaItem::OnClickSearchButton()
{
    const std::string& word = inputLabel->Value();
    if (word.empty()) return;
    // Keyed by base character, so rows that differ only in rarity share one cell, and cells are
    // filled in ascending order of base code.
    std::map<std::uint64_t, CharaItemCellView> found;
    for (const auto& [code, data] : Master().CharacterTable) {
        // Compares the first decimal digit of the code as a character: 60000001 can pass, 70000001
        // is skipped. The name match is a plain substring search, so case and character width
        // matter.
        if (std::to_string(code).front() > '6' || data.name.find(word) == std::string_view::npos || data.ungetable ||
            data.baseCharacterCode == 0 || !CharacterTableHelper::IsGetCharacter(data.baseCharacterCode))
            continue;
        CharaItemCellView& view = found[data.baseCharacterCode];
        view.BaseCode = data.baseCharacterCode;
        // Rows of one base character may have different names. The greatest string wins, whatever
        // the order of the table: "A" and "AB" give "AB". The name starts empty, so the first
        // row's name replaces it.
        view.Name = std::max(view.Name, std::string(data.name));
        // An avatar still gets a cell, but without rarity buttons. If two rows have the same
        // rarity, emplace keeps the code of the first one.
        if (!CharacterTableHelper::IsAvatar(data.baseCharacterCode)) view.CanGetRaritys.emplace(data.rarity, code);
    }
    cells.Fill(tableContainer, cellObject, found,
        [](UIDebugAddCharaItemCell& cell, const auto& entry) { cell.SetUp(entry.second); });
}

// A refill calls this again on cells, so the check mark is set both ways and the new callback
// replaces the old one.
void UIDebugAddCharaFromPassiveSkillCell::SetUp(
    Row<PassiveSkillData> data, const std::string& name, bool isChecked, std::function<void()> clicked)
{
    if (data->icon) mainIcon->Set(*data->icon);
    mainLabel->SetText(name);
    UIUtility::SetActive(checkedObject, isChecked);
    onClick = std::move(clicked);
}

// The icon comes from the person behind the character, not from the character row, and is set only
// if that person exists and has a battle icon.
void UIDebugAddCharaFromPassiveCheckCharaCell::SetUp(
    const CharacterData& data, bool isChecked, std::function<void()> clicked)
{
    const auto person = PersonTableHelper::GetPersonData(data.personCode);
    if (person && person->battleIcon) mainIcon->Set(*person->battleIcon);
    UIUtility::SetActive(checkedObject, isChecked);
    onClick = std::move(clicked);
}

namespace {

// Turns an effect type into the text that the cell shows and that the page's search matches. A
// type that isn't in the table keeps its number: 304 becomes " effectType code 304", so it can
// still be found by typing the number.
std::string ConvertSkillNameBySkillTypeCode(std::uint32_t code)
{
    static constexpr std::pair<std::uint32_t, const char*> names[] = {{1, "HPアップ"}, {2, "攻撃力アップ"},
        {3, "魔法攻撃力アップ"}, {4, "防御力アップ"}, {5, "魔法防御力アップ"}, {6, "スピードアップ"}, {7, "知力アップ"},
        {8, "命中率アップ"}, {9, "CT減算（初回）"}, {10, "CT減算（毎回）"},
        {11, "HP、攻撃、魔法攻撃、防御、魔法防御アップ"}, {100, "HP%アップ"}, {101, "攻撃力%アップ"},
        {102, "魔法攻撃力%アップ"}, {103, "防御力%アップ"}, {104, "魔法防御力%アップ"}, {105, "スピード%アップ"},
        {106, "知力%アップ"}, {107, "命中率%アップ"}, {108, "HP、攻撃、魔法攻撃、防御、魔法防御%アップ"},
        {200, "テイマー"}, {201, "バックアタック防御"}, {202, "索敵範囲低下"}, {203, "素材収集範囲増加"},
        {204, "モンスターリポップ時間減少"}, {205, "バトル報酬＋１"}, {206, "スタミナ減少量減少"},
        {207, "移動速度上昇"}, {208, "バトルゴールド上昇"}, {209, "バックアタック率増加"}, {210, "バトル経験値上昇"},
        {300, "被ダメージ減少"}, {301, "被ダメージ減少（％）"}, {302, "与ダメージ増加"}, {303, "与ダメージ増加（％）"},
        {305, "属性得意"}, {501, "無敵"}, {502, "カウンター"}, {503, "死亡カウンター"},
        {504, "どこでも出現（コロシアム）"}, {505, "強靭値無効"}, {506, "召喚数減少"}, {507, "ノーマルスキルLv+1"},
        {508, "アクティブスキルLv+1"}, {509, "パッシブスキルLv+1"}, {510, "装備覚醒値+"}, {517, "スキル使用無効"},
        {518, "移動無効"}, {1001, "スタン耐性"}, {1002, "凍結耐性"}, {1003, "石化耐性"}, {1004, "睡眠耐性"},
        {1005, "拘束耐性"}, {1006, "魅了耐性"}, {1007, "恐怖耐性"}, {1008, "混乱耐性"}, {1016, "行方不明耐性"},
        {1100, "麻痺耐性"}, {1101, "暗闇耐性"}, {1102, "バインド耐性"}, {1103, "呪い耐性"}, {1104, "沈黙耐性"},
        {1105, "スロウ耐性"}, {1106, "グラビデ耐性"}, {1107, "挑発耐性"}, {1108, "クイック耐性"},
        {1109, "スピード耐性"}, {1110, "強靭耐性"}, {1112, "悪霊耐性"}, {1114, "酷寒耐性"},
        {1200, "物理攻撃力ダウン耐性"}, {1201, "魔法攻撃力ダウン耐性"}, {1202, "物理防御力ダウン耐性"},
        {1203, "魔法防御力ダウン耐性"}, {1204, "毒耐性"}, {1205, "火傷耐性"}, {1206, "物理攻撃力アップ耐性"},
        {1207, "魔法攻撃力アップ耐性"}, {1208, "物理防御力アップ耐性"}, {1209, "魔法防御力アップ耐性"},
        {1210, "ダメージ増加耐性"}, {1211, "ダメージ減少耐性"}, {1212, "継続回復耐性"}, {1213, "出血耐性"},
        {1214, "猛暑耐性"}, {1217, "爆竹耐性"}, {1300, "CT増加耐性"}, {1301, "バフ解除耐性"}, {1302, "デバフ解除耐性"}};
    const auto* name = std::ranges::find(names, code, &std::pair<std::uint32_t, const char*>::first);
    return name != std::end(names) ? name->second : Format(" effectType code {0}", code);
}

// Adds or removes one member of every entry's row. Entries need a `data` that points to a row, and
// repeated values do no harm because the target is a set.
template <class Entries, class Member, class Set>
void Select(const Entries& entries, Member member, Set& selected, bool on)
{
    for (const auto& entry : entries) {
        if (on)
            selected.insert(std::invoke(member, *entry.data));
        else
            selected.erase(std::invoke(member, *entry.data));
    }
}
template <class Set, class Value> void Toggle(Set& selected, Value value)
{
    // A failed insert means that the value was already there, so it is taken out: 7 turns {} into
    // {7}, and {7} into {}.
    if (!selected.insert(value).second) selected.erase(value);
}

} // namespace

// Builds the lists that the Displaying methods filter. They hold every candidate, so a changed
// search or toggle needs no new pass over the tables.
void UIDebugAddCharaFromPassive::OnCreate()
{
    // Many skills share an effect type. The first row of each type stands for all of them, and the
    // list keeps the order of the table.
    std::set<std::uint32_t> seen;
    ForEach(Master().PassiveSkillTable, [&](const PassiveSkillData& data) {
        if (seen.insert(data.effectType).second)
            skills.push_back({&data, ConvertSkillNameBySkillTypeCode(data.effectType)});
    });
    // Holds positions in `characters` rather than pointers, since push_back may move the elements.
    std::map<std::uint64_t, std::size_t> places; // keyed by base character
    ForEach(Master().CharacterTable, [&](const CharacterData& data) {
        const std::uint64_t base = data.baseCharacterCode;
        if (data.ungetable || !CharacterTableHelper::IsGetCharacter(base) || CharacterTableHelper::IsAvatar(base))
            return;
        // The size before the push is the index that a new character is about to get. For a known
        // base character emplace changes nothing and returns the earlier index.
        const auto [place, isNew] = places.emplace(base, characters.size());
        if (isNew) characters.push_back({&data, {}, CharacterTableHelper::IsMonster(base)});
        Character& character = characters[place->second];
        // Keeps the row of the highest rarity. With rarities 3, 5, 5 the second row stays, as an
        // equal rarity doesn't replace it.
        if (data.rarity > character.data->rarity) character.data = &data;
    });
    // A separate pass, because the row of a character is final only after the whole table is read.
    // Earlier, skills of a lower rarity would get into the set.
    for (Character& character : characters)
        for (const std::uint32_t code : OrEmpty(character.data->skill).passiveSkillCodeList)
            if (const auto skill = PassiveSkillTableHelper::GetPassiveSkillData(code))
                character.effectTypes.insert(skill->effectType);
}

// Also called after a successful grant to start afresh. The lists from OnCreate stay; only the
// inputs and selections are reset, and the refill comes last so that it sees them cleared.
void UIDebugAddCharaFromPassive::OnOpen()
{
    inputLabel->SetValue("");
    characterNameLabel->SetText("");
    includingMonsterToggle->SetValue(false, false);
    selectedEffectTypes.clear();
    selectedCharacters.clear();
    UpdateIcons();
}

std::vector<UIDebugAddCharaFromPassive::Skill> UIDebugAddCharaFromPassive::DisplayingSkills() const
{
    // Filters a copy, so `skills` stays complete. An empty search text is found in every name and
    // shows them all.
    std::vector<Skill> shown = skills;
    std::erase_if(
        shown, [this](const Skill& skill) { return skill.name.find(inputLabel->Value()) == std::string::npos; });
    return shown;
}

/// The characters with a skill that is selected and visible; monsters only if the toggle is on.
std::vector<UIDebugAddCharaFromPassive::Character> UIDebugAddCharaFromPassive::DisplayingCharacters() const
{
    // A selected type that the search hides doesn't count but stays selected. With types 1 and 2
    // selected and "HP" typed, only 1 is wanted. If nothing is wanted, none_of is true for every
    // character and the list is empty.
    std::set<std::uint32_t> wanted;
    for (const Skill& skill : DisplayingSkills())
        if (selectedEffectTypes.contains(skill.data->effectType)) wanted.insert(skill.data->effectType);
    std::vector<Character> shown = characters;
    std::erase_if(shown, [&](const Character& character) {
        return (character.isMonster && !includingMonsterToggle->Value()) ||
               std::ranges::none_of(wanted, [&](std::uint32_t type) { return character.effectTypes.contains(type); });
    });
    return shown;
}

void UIDebugAddCharaFromPassive::UpdateSkillIcons()
{
    skillCells.Refill(skillTableView, skillCheckCell, DisplayingSkills(),
        [this](UIDebugAddCharaFromPassiveSkillCell& cell, const Skill& skill) {
            const std::uint32_t type = skill.data->effectType;
            // The type is captured by value, so the click doesn't depend on how long `skill`
            // lives. Both lists are refilled, as the selected types decide which characters
            // appear.
            cell.SetUp(skill.data, skill.name, selectedEffectTypes.contains(type), [this, type] {
                Toggle(selectedEffectTypes, type);
                UpdateIcons();
            });
        });
}

void UIDebugAddCharaFromPassive::UpdateCharacterIcons()
{
    characterCells.Refill(characterTableView, characterCheckCell, DisplayingCharacters(),
        [this](UIDebugAddCharaFromPassiveCheckCharaCell& cell, const Character& character) {
            const std::uint64_t code = character.data->code;
            // The callback owns a copy of the name. The label shows the character clicked last,
            // even if that click removed it from the selection.
            cell.SetUp(*character.data, selectedCharacters.contains(code),
                [this, code, name = std::string(character.data->name)] {
                    Toggle(selectedCharacters, code);
                    characterNameLabel->SetText(name);
                    UpdateCharacterIcons();
                });
        });
}

void UIDebugAddCharaFromPassive::UpdateIcons()
{
    UpdateSkillIcons();
    UpdateCharacterIcons();
}

void UIDebugAddCharaFromPassive::OnClickSelectSkills()
{
    // Works on the visible skills only; the selection of those hidden by the search is left as it
    // was. The same holds for the next three handlers.
    Select(DisplayingSkills(), &PassiveSkillData::effectType, selectedEffectTypes, true);
    UpdateIcons();
}
void UIDebugAddCharaFromPassive::OnClickUnSelectSkills()
{
    Select(DisplayingSkills(), &PassiveSkillData::effectType, selectedEffectTypes, false);
    UpdateIcons();
}
void UIDebugAddCharaFromPassive::OnClickSelectCharacters()
{
    Select(DisplayingCharacters(), &CharacterData::code, selectedCharacters, true);
    UpdateCharacterIcons();
}
void UIDebugAddCharaFromPassive::OnClickUnSelectCharacters()
{
    Select(DisplayingCharacters(), &CharacterData::code, selectedCharacters, false);
    UpdateCharacterIcons();
}

void UIDebugAddCharaFromPassive::OnClickSendItem()
{
    CommonDialogManager::Open_OkCancel(
        "選択されているキャラクターを振り込む", WhileAlive(*this, [this] { SendCharacter(); }));
}

void UIDebugAddCharaFromPassive::SendCharacter()
{
    // Checked after the confirmation, on the selection as it is then.
    if (selectedCharacters.empty()) return CommonDialogManager::Open_Ok("キャラクターが選択されていません");
    ItemGrants grants;
    // Sends the whole set, including characters that the current filters hide.
    for (const std::uint64_t code : selectedCharacters) grants.emplace_back(code, 1);
    // The message uses the count handed to the callback, not the size of the selection. OnOpen
    // then clears the selection, so a second click doesn't grant the same characters again.
    GrantItems(grants, WhileAlive(*this, [this](std::size_t sent) {
        CommonDialogManager::Open_Ok(Format("選択された{0}人を振り込みました", sent));
        OnOpen();
    }));
}

} // namespace yondel
