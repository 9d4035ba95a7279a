/*
 * Shows figures that stand far off in the world on two test screens: MakeStage points a camera at
 * them and makes its texture the sprite of the screen's image. On the first screen a Character
 * holds what the dropdowns chose; each change alters it and runs UpdateAvatar, which loads a model
 * only when its name changed and then dresses it. The second puts a rider and a creature on the
 * stage and the creature once more on the canvas. Loading takes time, so a figure that a newer
 * choice has overtaken is released instead of shown.
 */
#include <array>

#include "core/string_tool.h"
#include "data/tables/item_tables.h"
#include "data/tables/rows/avatar_data.h"
#include "engine/asset/assets.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "game/pets/beast_data.h"
#include "render/spine_md.h"

/// Figures to try things on: all races, clothes and movements in `./play --screen SpineAvatarDemo`, mounts, creatures
/// and their auras in `./play --screen SampleRideUI`.
namespace client {
namespace {

/// A place in the world, far from all others, that the picture shows, one of its units so large on the canvas.
SceneObject& MakeStage(Image& view, float unit) {
    auto& stage = SceneObject::Make("AvatarRoot");
    stage.GetTransform().SetPosition({0, -5000, 0});
    auto& camera = SceneObject::Make("Camera", &stage).Add<Camera>();
    // The origin of the stage, under which figures are put, comes 1.4 units below the middle of
    // the picture.
    camera.GetTransform().SetLocalPosition({0, 1.4f, -10});
    camera.isOrthographic = true;
    // An orthographic size is half the height that is seen: a view 900 high with a unit of 180
    // gives 2.5, so 5 units fit from bottom to top.
    camera.size = view.Rect().Height() / 2 / unit;
    camera.backdrop = Backdrop::Color;
    camera.background = Color::Hex(0xBFE3E0);
    const auto size = view.Rect().Size();
    // One pixel for each unit of the view keeps the proportions. The size is taken once and
    // doesn't follow a later change of the view.
    camera.target = std::make_shared<Texture>("stage", int(size.x), int(size.y), Texture::TargetLook());
    view.SetSprite(Sprite::Of(camera.target));
    return stage;
}

// In the order of the movement dropdown, which has "None" in front: option 1 is the first name
// here.
constexpr std::array AnimNames = {
    "Idle",     "happy_001", "clap_001",  "wave_001", "Think",   "angry_001", "firework_001", "sad_001", "Walk1",
    "Walk2",    "Walk3",     "Walk4",     "Walk5",    "Swing1",  "Swing2",    "sit_down_001", "Situp",   "Rhythm",
    "Nod",      "lookup",    "Greetings", "Envious",  "die_001", "chuni_001", "Bow",          "F_Idle",  "F_Run",
    "F_NorAtk", "F_CstAtk",  "F_Hit",     "stun_001", "F_Die",   "placard",   "fell_001",     "fell_002"};

class SpineAvatarDemo : public Component {
    DESCRIBE(SpineAvatarDemo, Component,
             FIELDS(view, tgl_race, tgl_gender, tgl_anim, tgl_Walk, actionIndex, COUNT(avatarParts, 10)),
             OPERATIONS(OnBack))

 private:
    void Created() override;
    void Destroyed() override;
    void OnBack() { Object().Destroy(); }

    void ChangeRace(int option);
    void ChangeGender(int option);
    void ChangePart(int part, int option);
    void ChangeAnimation(int option);
    void ReleaseAnimToggle();
    void InitAvatar();
    Task<> UpdateAvatar();

    Ref<Image> view;
    Ref<Dropdown> tgl_race, tgl_gender, tgl_anim;
    Ref<Toggle> tgl_Walk;
    Ref<InputField> actionIndex;
    std::vector<Ref<Dropdown>> avatarParts;  // in the order of AvatarType

    Ref<SceneObject> AvatarRoot, AvatarObject;
    Ref<SpineMD> spineMD;
    // A female human is also the first entry of the race and gender lists, so what they show fits
    // from the start.
    std::shared_ptr<Character> mainChar =
        std::make_shared<Character>("", "", int(RaceType::Human), int(GenderType::Female));
    // Item ids in the order of each dropdown's options, led by "0" for nothing. The index is the
    // part minus 1.
    std::array<std::vector<std::string>, 10> avatarItems;  // what each place offers
};
REGISTER(SpineAvatarDemo)

void SpineAvatarDemo::Created() {
    AvatarRoot = &MakeStage(*view, 180);
    tgl_race->SetOptions({"Human", "Elf", "Dwarf"});
    tgl_race->changed.Add(&SpineAvatarDemo::ChangeRace, this);
    tgl_gender->SetOptions({"Female", "Male"});
    tgl_gender->changed.Add(&SpineAvatarDemo::ChangeGender, this);
    // Parts count from 1 and vectors from 0. Each handler keeps its own copy of the part's number.
    for (int part = 1; part <= std::ssize(avatarItems); ++part)
        avatarParts[size_t(part - 1)]->changed.Add([this, part](int option) { ChangePart(part, option); });
    actionIndex->changed.Add([this](const std::string& text) {
        // Text that is no number, such as an emptied field, leaves the former index in place.
        mainChar->actionIndex = ToNumber<int>(text).value_or(mainChar->actionIndex);
    });

    std::vector<std::string> movements{"None"};
    // Only the label loses its prefix: "F_Run" is listed as "Run", while ChangeAnimation still
    // plays the full name.
    for (const std::string_view name : AnimNames)
        movements.emplace_back(name.starts_with("I_") || name.starts_with("F_") ? name.substr(2) : name);
    tgl_anim->SetOptions(std::move(movements));
    tgl_anim->changed.Add(&SpineAvatarDemo::ChangeAnimation, this);
    tgl_Walk->changed.Add([this](bool walks) {
        if (spineMD) spineMD->PlayBoolAnim("Walk1", walks, {});
    });
    // Fills the lists and takes off what they don't offer, so it has to run before the figure is
    // dressed.
    InitAvatar();
    UpdateAvatar().Forget();
}

void SpineAvatarDemo::Destroyed() {
    // The stage was made without a parent, so it wouldn't go together with this screen.
    if (AvatarRoot) AvatarRoot->Destroy();
}

// Options count from 0 and races from 1: option 2, "Dwarf", becomes race 3. The clothes lists
// stay, since they depend on the gender alone.
void SpineAvatarDemo::ChangeRace(int option) {
    mainChar->race = option + 1;
    // Not silently, so that the handler also ends the walk of the figure that is still there.
    tgl_Walk->SetOn(false);
    UpdateAvatar().Forget();
}

/// What only the other gender wears goes.
void SpineAvatarDemo::ChangeGender(int option) {
    mainChar->gender = option + 1;
    tgl_Walk->SetOn(false);
    InitAvatar();
    UpdateAvatar().Forget();
}

// Rebuilds the lists of all parts for the present gender and keeps what is worn if it is still
// offered. It changes mainChar and the dropdowns but not the figure, so UpdateAvatar has to
// follow.
void SpineAvatarDemo::InitAvatar() {
    // Part 1 takes its items from category 21, part 10 from category 30.
    constexpr int categoryOfParts = 20;
    for (int part = 1; part <= std::ssize(avatarItems); ++part) {
        auto& ids = avatarItems[size_t(part - 1)];
        ids = {"0"};
        std::vector<std::string> names{"None"};
        for (const auto* item : Table<ItemDataManager>().GetItemsByCategory(categoryOfParts + part)) {
            // The key of a look is the item's id followed by a gender, or by 0 if the item doesn't
            // tell them apart: "500" for gender 2 is looked up as "5002", otherwise as "5000".
            const int gender = item->IT_ATTR02 == "1" ? mainChar->gender : 0;
            const auto* look = Find<avatar_data>(item->IT_ID + ToText(gender));
            // A look with gender 0 fits both. Items without a look aren't offered.
            if (!look || (look->gender != 0 && look->gender != mainChar->gender)) continue;
            ids.push_back(item->IT_ID);
            names.push_back(StringTool::Text(item->IT_NAME));
        }
        const auto worn = std::ranges::find(ids, mainChar->GetAvatarPartIds()[size_t(part - 1)]);
        if (worn == ids.end()) mainChar->ApplyAvatarPart(part, "0");
        auto& choice = *avatarParts[size_t(part - 1)];
        choice.SetOptions(std::move(names));
        // Ids and names grew side by side, so a place in one is the option in the other. Silently,
        // or each part would start an UpdateAvatar of its own.
        choice.SetValueSilently(worn == ids.end() ? 0 : int(worn - ids.begin()));
    }
}

void SpineAvatarDemo::ChangePart(int part, int option) {
    mainChar->ApplyAvatarPart(part, avatarItems[size_t(part - 1)].at(size_t(option)));
    UpdateAvatar().Forget();
}

/// He moves once he is dressed.
Task<> SpineAvatarDemo::UpdateAvatar() {
    // No movement may start while the figure can still be exchanged or isn't dressed yet.
    tgl_anim->SetInteractable(false);
    tgl_Walk->SetInteractable(false);
    // Taken before UpdateModelInfo, which may set another name. If the name stays the same, the
    // figure on the stage is kept and only dressed again.
    const auto shown = mainChar->ModelName;
    mainChar->UpdateModelInfo();
    if (const auto address = mainChar->AddressableName; mainChar->ModelName != shown) {
        const auto loaded = co_await Assets::Instantiate(address, AvatarRoot, this);
        if (!loaded || address != mainChar->AddressableName) {  // or another one was chosen meanwhile
            Assets::ReleaseInstance(loaded);
            co_return;
        }
        // The new figure is stored first, and the one it replaces is released.
        Assets::ReleaseInstance(std::exchange(AvatarObject, loaded));
        spineMD = loaded->Get<SpineMD>();
    }
    if (!spineMD) co_return;
    co_await spineMD->SetAvatarRenderOrder(mainChar);
    tgl_anim->SetInteractable(true);
    tgl_Walk->SetInteractable(true);
}

/// No other movement before this one has shown what it is; some never do.
void SpineAvatarDemo::ChangeAnimation(int option) {
    if (option == 0 || !spineMD) return;
    tgl_anim->SetInteractable(false);
    // Option 5 plays the name at index 4, "Think", because option 0 is "None".
    spineMD->PlayTriggerAnim(AnimNames.at(size_t(option - 1)), [this] { ReleaseAnimToggle(); }, {});
    // Silently, as the handler would call PlayBoolAnim on the figure right after this movement was
    // started.
    tgl_Walk->SetOnSilently(false);
    // Whichever comes first, the callback above or this delay, unlocks the dropdown.
    CallLater("release", 3, [this] { ReleaseAnimToggle(); });
}

void SpineAvatarDemo::ReleaseAnimToggle() {
    // Otherwise the delayed call of this movement could unlock the dropdown in the middle of the
    // next one.
    CancelCalls("release");
    tgl_anim->SetInteractable(true);
    // Back on "None", so that the same movement can be chosen again; silently, since nothing is to
    // be played.
    tgl_anim->SetValueSilently(0);
}

// ---- mounts and auras

class SampleRideUI : public Component {
    DESCRIBE(SampleRideUI, Component, FIELDS(view, mount, creature, aura, walks, pet), OPERATIONS(OnBack))

 private:
    void Created() override;
    void Destroyed() override {
        if (stage) stage->Destroy();
    }
    void OnBack() { Object().Destroy(); }
    Task<> Start();
    void Walk(bool on);
    Task<> ChooseCreature();
    void ChooseAura();

    Ref<Image> view;
    Ref<Dropdown> mount, creature, aura;
    Ref<Toggle> walks;
    Ref<SpineMD> pet;  // on the screen

    Ref<SceneObject> stage, inWorld;
    Ref<SpineMD> rider;
    // One for each option of the creature list, in the same order.
    std::vector<std::shared_ptr<const PetData>> kinds;
    // Tells a run of ChooseCreature whether a newer one has begun.
    Generation creatures{this};
};
REGISTER(SampleRideUI)

void SampleRideUI::Created() {
    stage = &MakeStage(*view, 130);
    std::vector<std::string> names;
    // An option's index is the number of its MountType, which the handler casts back, so this list
    // can't be sorted or thinned out.
    for (int i = 0; i <= int(MountType::ridepet_011); ++i) names.emplace_back(NameOf(MountType(i)));
    mount->SetOptions(std::move(names));
    mount->SetInteractable(false);  // until there is a rider
    mount->changed.Add([this](int type) {
        if (rider) rider->SetMount(MountType(type)).Forget();
        // The movement is set again, because riding uses other animations than walking on foot.
        Walk(walks->IsOn());
    });
    walks->changed.Add(&SampleRideUI::Walk, this);
    walks->SetInteractable(false);

    names.clear();
    std::set<std::string> models;
    for (const auto* row : Rows<pet_base>()) {
        const auto kind = std::make_shared<const PetData>(row->pt_ID);
        // Rows that share a model appear once, by the first that passes Check. A row that fails
        // doesn't take the model's place, since its key isn't inserted.
        if (!kind->Check() || !models.insert(kind->ModelKey()).second) continue;
        kinds.push_back(kind);
        names.push_back(StringTool::Text(kind->Name()));
    }
    creature->SetOptions(std::move(names));
    creature->changed.Add(&SampleRideUI::ChooseCreature, this);
    aura->SetOptions({"None", "Water", "Fire", "Wind"});
    aura->changed.Add(&SampleRideUI::ChooseAura, this);
    Start().Forget();
    // Called by hand, as no option has changed yet. It reads kinds, which must be filled by now.
    ChooseCreature().Forget();
}

// Mount and walk are unlocked only after the rider is dressed; if no rider loads, they stay
// locked.
Task<> SampleRideUI::Start() {
    const auto look = std::make_shared<Character>("", "", int(RaceType::Human), int(GenderType::Female));
    look->UpdateModelInfo();
    const auto loaded = co_await Assets::Instantiate(look->AddressableName, stage, this);
    if (!loaded) co_return;
    loaded->GetTransform().SetLocalPosition({-1, 0, 0});
    rider = loaded->Get<SpineMD>();
    co_await rider->SetAvatarRenderOrder(look);
    mount->SetInteractable(true);
    walks->SetInteractable(true);
}

/// Rider and mount move alike.
void SampleRideUI::Walk(bool on) {
    if (!rider) return;
    if (rider->GetMountType() == MountType::none) return rider->PlayWalk(on, false);
    const std::string movement = on ? "ride_walk_001" : "ride_idle_001";
    // Standing on a mount is an animation too, so one of the two names is always switched on. The
    // mount has a single one that goes on or off.
    rider->PlayBoolAnim(movement, true, {});
    rider->SetMountAni("ride_walk_001", on);
}

Task<> SampleRideUI::ChooseCreature() {
    const auto run = creatures.Begin();
    // Kept across the waits, during which the dropdown may move on to another creature.
    const auto kind = kinds.at(size_t(creature->Value()));
    co_await pet->SetSkeletonGraphic(kind);
    const auto loaded = co_await Assets::Instantiate(kind->ModelKey(), stage, this);
    if (!run || !loaded) {
        Assets::ReleaseInstance(loaded);
        co_return;
    }
    Assets::ReleaseInstance(std::exchange(inWorld, loaded));
    inWorld->GetTransform().SetLocalPosition({1.2f, 0, 0});
    // The figure that was just loaded has not been given the chosen aura yet.
    ChooseAura();
}

// Sets the aura on both pictures of the creature. Before the first figure is on the stage only the
// canvas gets it; ChooseCreature calls this again once it is there.
void SampleRideUI::ChooseAura() {
    const auto& kind = kinds.at(size_t(creature->Value()));
    // The option's index is passed on as the element: "Fire" is 2.
    const int element = aura->Value();
    pet->SetServerPetMedalFx(kind.get(), element, PetMedalFxDisplaySpace::RendererUI).Forget();
    if (inWorld)
        inWorld->Get<SpineMD>()->SetServerPetMedalFx(kind.get(), element, PetMedalFxDisplaySpace::World).Forget();
}

}  // namespace
}  // namespace client
