/*
 * Helps event pages to show pets: opens the details of a kind, ties them to an icon, finds a
 * silhouette by its sprite's name and shrinks a grid to a single line.
 */
#include "story/events/screens/event_pets.h"

#include "core/control_bindings.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/layout.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

void TellOfPetKind(const std::string& petId) {
    // The pet is made up from the id at the highest ability level; it is not one that the player
    // owns.
    UI().Show(UIType::BeastDetailUI, std::make_shared<Pet>(petId, PetData::maxAbilityLevel)).Forget();
}

Task<> ShowPetKind(BeastIcon& icon, const std::string& petId) {
    // The handler keeps its own copy of the id, since it outlives this call.
    Extensions::On(*icon.button, [petId] { TellOfPetKind(petId); });
    return icon.SetPetDisplayAsync(petId);
}

std::shared_ptr<const Sprite> SilhouetteOf(const Silhouettes& silhouettes, const std::string& petId) {
    // Empty entries in the list are passed over before their name is read.
    const auto found = std::ranges::find_if(silhouettes, [&](const auto& one) { return one && one->name == petId; });
    if (found != silhouettes.end()) return *found;
    Log::Error("活動剪影缺少 Sprite：petId={}", petId);
    return nullptr;
}

void FitInOneLine(GridLayout& grid, size_t count) {
    const auto padding = grid.Padding();
    const auto spacing = grid.Spacing();
    const float room = grid.Object().Rect().Width() - padding.x - padding.y;
    const float cell = std::min(grid.CellSize().x, grid.CellSize().y);
    // A count of 0 would make count - 1 wrap round to a huge number below.
    if (count < 1 || room <= 0 || cell <= 0)
        return Log::Error("{} 無法排成單列：width={}, count={}", grid.Object().Name(), room, count);
    // Six cells of 100 with gaps of 10 need 650; in a room of 500 the scale is about 0.77, giving
    // cells of 77 and gaps of 7.7.
    const float scale = std::min(1.f, room / (cell * float(count) + spacing.x * float(count - 1)));
    grid.SetCellSize(glm::vec2(cell * scale));
    grid.SetSpacing({spacing.x * scale, spacing.y});
    grid.SetFixedCount(int(count));
}

}  // namespace client
