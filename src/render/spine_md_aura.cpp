#include "render/spine_md.h"

namespace client {

Task<> SpineMD::SetOwnedPetMedalFx(const PetData*, PetMedalFxDisplaySpace) {
    return {};
}
Task<> SpineMD::SetServerPetMedalFx(const PetData*, int, PetMedalFxDisplaySpace) {
    return {};
}
Task<> SpineMD::SetPreviewPetMedalFx(const PetData*, PetMedalFxDisplaySpace) {
    return {};
}
void SpineMD::SetPetMedalFxVisible(bool) {}

}  // namespace client
