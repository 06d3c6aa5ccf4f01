/*
 * Declares two pages for finding and granting characters, with the cells that they fill. On the
 * name page a search yields a CharaItemCellView per base character; its cell makes a nested button
 * for each rarity, and each button grants one code. On the passive skill page, cells hold no
 * selection of their own: they show the state they are given and report clicks through a callback,
 * while the page keeps the selection sets and refills its lists.
 */
#pragma once
#include "masterdata/records.h"
#include "tools/ui_prepro_debug.h"
#include "ui/widget/carousel_list.h"

#include <set>

namespace yondel {

/// The rarities that a character is available in.
struct CharaItemCellView {
    // Shared by all rarities of the character; the evolution and equipment grants look up the rows
    // by it.
    std::uint64_t BaseCode = 0;
    std::string Name;
    // Sorted by rarity, so the buttons are filled from the lowest to the highest. Empty for
    // avatars.
    std::map<std::int32_t, std::uint64_t> CanGetRaritys; // rarity to the character's code
};

// Button for one rarity of a character. SetUp must come before a click, as the code is 0 until
// then.
class UIDebugAddCharaItemSendChara final : public YondelBehaviour {
public:
    void SetUp(const std::pair<const std::int32_t, std::uint64_t>& rarityAndCode);

private:
    void OnClickAddChara();
    Field<Ref<UILabel>> label{"label"};
    Handlers<&UIDebugAddCharaItemSendChara::OnClickAddChara> handlers;
    std::uint64_t code = 0;
};

// Result cell for one base character: a button per rarity, and two buttons that grant items for
// all its rows at once.
class UIDebugAddCharaItemCell final : public YondelBehaviour {
public:
    void SetUp(const CharaItemCellView& view);

private:
    void OnClickAddEvoItem();
    void OnClickAddEquipItem();
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Template<UIDebugAddCharaItemSendChara>> addCharaButtonPrefab{"addCharaButtonPrefab"};
    Field<Ref<UITable>> addCharaButtonTable{"addCharaButtonTable"};
    Handlers<&UIDebugAddCharaItemCell::OnClickAddEvoItem, &UIDebugAddCharaItemCell::OnClickAddEquipItem> handlers;
    // Own copy of the view, since the search result is gone by the time of a click.
    CharaItemCellView currentView;
    CellList<UIDebugAddCharaItemSendChara> buttons;
};

/// Finds characters by name. Buttons give the player a character, its evolution items or its equipment.
class UIDebugAddCharaItem final : public UIDebugPageBase {
    void OnClickSearchButton();
    Field<Ref<UIInput>> inputLabel{"inputLabel"};
    Field<Template<UIDebugAddCharaItemCell>> cellObject{"cellObject"};
    Field<Ref<UIScrollView>> tableScrollView{"tableScrollView"};
    Field<Ref<UITable>> tableContainer{"tableContainer"};
    Handlers<&UIDebugAddCharaItem::OnClickSearchButton> handlers;
    CellList<UIDebugAddCharaItemCell> cells;
};

/// A cell for a kind of passive skill.
class UIDebugAddCharaFromPassiveSkillCell final : public YondelBehaviour {
public:
    void SetUp(Row<PassiveSkillData> data, const std::string& name, bool isChecked, std::function<void()> clicked);

private:
    void OnClickCell() { SafeInvoke(onClick); }
    Field<Ref<UIIcon>> mainIcon{"mainIcon"};
    Field<Ref<UILabel>> mainLabel{"mainLabel"};
    Field<Ref<SceneObject>> checkedObject{"checkedObject"};
    Handlers<&UIDebugAddCharaFromPassiveSkillCell::OnClickCell> handlers;
    // Set by the page on each SetUp; it changes the page's selection and refills the lists.
    std::function<void()> onClick;
};

// A cell for a character found by passive skill. It shows an icon and a check mark but no name;
// the page shows the name after a click.
class UIDebugAddCharaFromPassiveCheckCharaCell final : public YondelBehaviour {
public:
    void SetUp(const CharacterData& data, bool isChecked, std::function<void()> clicked);

private:
    void OnClickCell() { SafeInvoke(onClick); }
    Field<Ref<UIIcon>> mainIcon{"mainIcon"};
    Field<Ref<SceneObject>> checkedObject{"checkedObject"};
    Handlers<&UIDebugAddCharaFromPassiveCheckCharaCell::OnClickCell> handlers;
    std::function<void()> onClick;
};

/// Finds characters by the effects of their passive skills, and gives them to the player.
class UIDebugAddCharaFromPassive final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    // Stands for all passive skills of one effect type.
    struct Skill {
        // First row of the table with this type; its icon is the one shown.
        Row<PassiveSkillData> data;
        // Text for the effect type, which the search also matches, rather than the name of the
        // skill row.
        std::string name;
    };
    // Stands for all rarities of one base character.
    struct Character {
        // Row of the highest rarity. Its code is what gets selected and granted.
        Row<CharacterData> data;
        // Effect types of the passive skills of that row only; lower rarities add nothing.
        std::set<std::uint32_t> effectTypes;
        bool isMonster = false;
    };
    void OnCreate() override;
    std::vector<Skill> DisplayingSkills() const;
    std::vector<Character> DisplayingCharacters() const;
    void UpdateSkillIcons();
    void UpdateCharacterIcons();
    void UpdateIcons();
    void OnClickSelectSkills();
    void OnClickUnSelectSkills();
    void OnClickSelectCharacters();
    void OnClickUnSelectCharacters();
    // The toggle affects only which characters are shown, so the skill list needs no refill.
    void OnChangeIncludingMonsterToggle() { UpdateCharacterIcons(); }
    // The text filters the skills, and only visible skills count in the search for characters, so
    // both lists change.
    void OnChangeInputlabel() { UpdateIcons(); }
    void OnClickSendItem();
    void SendCharacter();

    Field<Ref<UIInput>> inputLabel{"inputLabel"};
    Field<Template<UIDebugAddCharaFromPassiveCheckCharaCell>> characterCheckCell{"characterCheckCell"};
    Field<Template<UIDebugAddCharaFromPassiveSkillCell>> skillCheckCell{"skillCheckCell"};
    Field<Ref<CarouselTableView>> characterTableView{"characterTableView"}, skillTableView{"skillTableView"};
    Field<Ref<UIToggle>> includingMonsterToggle{"includingMonsterToggle"};
    Field<Ref<UILabel>> characterNameLabel{"characterNameLabel"};
    using Self = UIDebugAddCharaFromPassive;
    Handlers<&Self::OnClickSelectSkills, &Self::OnClickUnSelectSkills, &Self::OnClickSelectCharacters,
        &Self::OnClickUnSelectCharacters, &Self::OnChangeIncludingMonsterToggle, &Self::OnChangeInputlabel,
        &Self::OnClickSendItem>
        handlers;

    // Filled once in OnCreate and not changed by filtering, like `characters`.
    std::vector<Skill> skills;
    std::vector<Character> characters;
    // May hold types that the search currently hides; they count again once they are visible.
    std::set<std::uint32_t> selectedEffectTypes;
    // Kept when a filter hides a character, and sent with the others.
    std::set<std::uint64_t> selectedCharacters; // codes of the selected characters
    CarouselList<UIDebugAddCharaFromPassiveSkillCell, Skill> skillCells;
    CarouselList<UIDebugAddCharaFromPassiveCheckCharaCell, Character> characterCells;
};

} // namespace yondel
