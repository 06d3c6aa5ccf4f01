#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/log.h"

namespace yondel {

std::uint32_t YondelFacilityInstallModel::GoldWarehousExpansion() const { NOT_BUILT_YET(0); }
std::uint32_t YondelFacilityInstallModel::CrystalWarehousExpansion() const { NOT_BUILT_YET(0); }
std::uint32_t YondelFacilityInstallModel::MaterialWarehousExpansion() const { NOT_BUILT_YET(0); }
std::uint32_t YondelFacilityInstallModel::MonsterWarehousExpansion() const { NOT_BUILT_YET(0); }
std::uint32_t YondelFacilityInstallModel::WeaponWarehousExpansion() const { NOT_BUILT_YET(0); }
std::uint32_t YondelFacilityInstallModel::WarpFacilityLevel() const { NOT_BUILT_YET(0); }
std::optional<bool> YondelFacilityInstallModel::EquipmentLimitBreak() const { NOT_BUILT_YET(std::nullopt); }
void YondelFacilityInstallModel::Refresh() { NOT_BUILT_YET(); }
void YondelFacilityInstallModel::OnUpdateSelfYondel(const field_self_yondel_information_struct&) { NOT_BUILT_YET(); }

std::optional<std::uint32_t> YondelFacilityInstallModel::UnlockSkillLevel() const { NOT_BUILT_YET(std::nullopt); }
Row<YondelFacilityData> YondelFacilityInstallModel::GetInstalledFacilityData(
    enum_yondelfacility_effect_type::type) const
{
    NOT_BUILT_YET(nullptr);
}
std::optional<std::vector<std::uint32_t>> YondelFacilityInstallModel::GetInstalledFacilitySerial(
    enum_yondelfacility_effect_type::type) const
{
    NOT_BUILT_YET(std::nullopt);
}
bool YondelFacilityInstallModel::IsLotteryFacility() const { NOT_BUILT_YET(false); }
std::vector<yondel_facility_struct> YondelFacilityInstallModel::GetInstalledFacilityList() const { NOT_BUILT_YET({}); }

} // namespace yondel
