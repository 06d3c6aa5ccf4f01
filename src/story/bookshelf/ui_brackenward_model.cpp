/*
 * Loads the gallery's picture list and tells what is new in the gallery and the diary. A loaded
 * list stays in GalleryBundle until Reset, so later requests call back at once without loading. A
 * picture is new until its id is among the checked ones in the game config, while BookshelfModel
 * decides about diary entries.
 */
#include "story/bookshelf/ui_brackenward_model.h"

#include "core/settings/game_config.h"
#include "masterdata/helpers/story_table_helper.h"
#include "resources/resource_store.h"
#include "resources/resources_path.h"
#include "story/bookshelf/bookshelf_model.h"

#include "engine/data_asset.h"
#include "engine/json_record.h"

namespace yondel {

void UIBrackenwardModel::LoadGalleryBundle(std::function<void()> OnEndLoading)
{
    if (GalleryBundle) return SafeInvoke(OnEndLoading);
    ResourceStore::Instance().LoadResourceAsync<DataAsset>(ResourcesPath::GetBrackenwardGalleryBundlePath(),
        WhileAlive(*this, [this, then = std::move(OnEndLoading)](const std::shared_ptr<DataAsset>& asset) {
            // Without an asset GalleryBundle stays empty, so the next request tries to load again.
            if (asset)
                Guard("the gallery's list",
                    [&] { GalleryBundle = FromJson<UIBrackenwardGalleryBundle>(asset->Values()); });
            SafeInvoke(then);
        }));
}

bool UIBrackenwardModel::IsNewPicture(std::uint32_t id)
{
    return !Config::GetGameConfig().CheckedBrackenwardGalleryTextures.Contains(id);
}

bool UIBrackenwardModel::ExistNewDairy() const
{
    return Any(Master().PartialData->BookshelfBrackenwardTable,
        [](const BookshelfBrackenwardData& row) { return BookshelfModel::Get().IsNew(row.code); });
}

} // namespace yondel
