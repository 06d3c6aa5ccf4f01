/*
 * Lets the player look through the earned titles and choose one to wear. The window fills its
 * columns from HonorTitleModel; a click on a column stores that title's code and shows its
 * preview, and the decide button sends the stored code to the server.
 */
#include "menus/achievements/honor_titles.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/achievements/honor_title_model.h"
#include "player/user_info_model.h"
#include "protocol/social.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIHonorCell::Setup(std::uint64_t trophyCode, Row<IconData> iconData, const std::string& name)
{
    UIUtility::SetLabelText(honorName, name);
    UIUtility::SetActive(trophySprite, trophyCode != 0);
    // Trophy code 7 gives the sprite honor_emblemicon07.
    if (trophyCode != 0) UIUtility::SetSprite(trophySprite, Format("honor_emblemicon{0:d2}", trophyCode), true);
    UIUtility::SetActive(icon, bool(iconData));
    if (icon && iconData) icon->Set(*iconData);
}

void UIHonorCell::Show(Row<TitleTableData> title)
{
    if (title)
        Setup(title->trophyCode, title->iconData, std::string(title->name));
    else
        Setup(0, nullptr, TextOf("DIC_CMN_TITLE_NONE"));
}

void UIHonorColumn::Init(Row<TitleTableData> title, bool isNew, std::function<void()> onChoose)
{
    UIUtility::SetActive(newMark, isNew);
    honorCell->Show(title);
    choose = std::move(onChoose);
}

void UIHonorInformationWindow::Show() { WindowManager::CreateAndOpen<&UIHonorInformationWindow::Setup>(); }

void UIHonorInformationWindow::Setup()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    // Selects the worn title first, so deciding without a click sends that title again and not a
    // leftover choice.
    OnClickHonorColumn(DatabaseAsset::GetInstance().GetTitleHonorData(UserInfoModel::Get().HonorTitleCode));
    columns.Fill(honorColumnGrid, honorInfoColumnBase, HonorTitleModel::HonorTitleList(),
        [this](UIHonorColumn& column, Row<TitleTableData> title) {
            // The title is captured by value, because the click comes long after this callback has
            // returned.
            column.Init(title, false, [this, title] { OnClickHonorColumn(title); });
        });
}

void UIHonorInformationWindow::OnClickHonorColumn(Row<TitleTableData> title)
{
    // For the null entry, code and description come from an empty row, so wearing no title needs
    // no branch here.
    selectedHonorTitle = OrEmpty(title).code;
    honorDescription->SetText(std::string(OrEmpty(title).description));
    honorCell->Show(title);
}

void UIHonorInformationWindow::OnClickDecideButton()
{
    Sender().Send(C2A_request_title_equip{.code = selectedHonorTitle});
    Close();
}

} // namespace yondel
