/*
 * Puts name plates over plain scene objects and checks which of their parts show, whose plates
 * vanish and which one gives way where two meet. The fixture loads the plates and Add hangs one
 * over a new object named by its guid. Shown then turns all plates into a short text, so that one
 * comparison covers their order and their parts.
 */
#include "world/actors/character_info_manager.h"

#include "engine/asset/borrow.h"
#include "engine/asset/template.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

struct CharacterInfoManagerTest : PlayerStateTest {
    CharacterInfoManagerTest() {
        PlayerSetting::Login::guid = "me";
        const auto loading = Borrow<Template>("World/NamePlates");
        EXPECT_TRUE(StepUntil([&] { return loading.IsDone(); }));
        plates = loading.Result()->Make(nullptr).Get<CharacterInfoManager>();
        Step();
    }
    void Add(InfoType type, const std::string& guid, int title = 0, int flags = 0) {
        plates->AddCharacterInfo(type, guid, guid, title, flags, &SceneObject::Make(guid).GetTransform(), guid == "me");
    }
    /// Which parts of the plates show, the player's own last: he lies over all others.
    std::string Shown() {
        std::string all;
        for (const auto* plate : plates->Object().Find("Plates")->Children()) {
            // A plate that is about to be destroyed may still hang among the children and must not
            // count.
            if (plate->IsDoomed()) continue;
            all += all.empty() ? "" : ", ";
            for (const char* part : {"Name", "Title", "Flag"})
                if (plate->Find(part)->IsActive()) all += part[0];
        }
        return all;
    }

    Ref<CharacterInfoManager> plates;
};

TEST_F(CharacterInfoManagerTest, TitlesAndFlagsShowAsTheServerSays) {
    Add(InfoType::player, "me");
    Add(InfoType::player, "ann", 2);
    Add(InfoType::player, "bob", 0, 1);
    // The plates are listed in the reverse order of adding: bob with his flag, ann with her title,
    // then the player.
    EXPECT_EQ(Shown(), "NF, NT, N");
    DataPacket::CPropShort mine;
    mine.propId = int16_t(CPropShortType::Title);
    mine.value = 3;
    Receive(mine);
    // No value is set here, nor in the flag below, and that takes ann's title and bob's flag away.
    DataPacket::CObjPropShort title;
    title.propId = int16_t(CObjPropShortType::PlayerTitle);
    title.guid = "ann";
    Receive(title);
    DataPacket::CObjPropByte flag;
    flag.propId = int16_t(CObjPropByteType::PlayerFlags);
    flag.guid = "bob";
    Receive(flag);
    EXPECT_EQ(Shown(), "N, N, NT");

    CommonServices::curSceneName() = "Fight001";
    title.value = 2;
    Receive(title);
    EXPECT_EQ(Shown(), "N, N, NT") << "nothing changes during a fight";
}

TEST_F(CharacterInfoManagerTest, PlatesGoWithTheirOwners) {
    for (const char* guid : {"me", "ann"}) Add(InfoType::player, guid);
    Add(InfoType::item, "coin");
    Scenes::Find("ann")->DestroyNow();
    // With true, only plates whose owner is gone are removed. DestroyNow matters, as ann has to be
    // gone before this call.
    plates->RemoveAll(true);
    EXPECT_EQ(Shown(), "N, N") << "hers alone";
    // A filled last list limits the hiding to its types, and those left are a player and an item.
    // With both lists empty everything is hidden.
    plates->SetCharacterNameForceHidden(true, {}, {InfoType::npc});
    EXPECT_EQ(Shown(), "N, N");
    plates->SetCharacterNameForceHidden(true, {}, {});
    EXPECT_EQ(Shown(), "");
}

TEST_F(CharacterInfoManagerTest, WherePlatesMeetTheNearestOneStays) {
    SceneObject::Make("Main Camera").Add<Camera>().GetTransform().SetPosition({0, 0, -10});
    for (const char* guid : {"me", "ann", "bob"}) Add(InfoType::player, guid);
    const auto stays = [&](const char* guid) {
        Pass(0.5);
        for (auto* name : plates->Object().GetAllBelow<Label>())
            if (name->Text() == guid) return name->Object().Parent()->Get<CanvasGroup>()->Alpha() == 1;
        return false;
    };
    // Ann stands straight behind the player, 12 units from the camera against his 10, so their
    // plates meet and hers fades. Bob is 4 units aside and meets nobody.
    Scenes::Find("ann")->GetTransform().SetPosition({0, 0, 2});
    Scenes::Find("bob")->GetTransform().SetPosition({4, 0, 0});
    EXPECT_TRUE(stays("me"));
    EXPECT_FALSE(stays("ann"));
    EXPECT_TRUE(stays("bob"));
    Scenes::Find("ann")->GetTransform().SetPosition({-4, 0, 2});
    EXPECT_TRUE(stays("ann"));
}

}  // namespace
}  // namespace client
