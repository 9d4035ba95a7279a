/*
 * Writes down, as finished frames, what an invented player is told after the login, with no Game
 * or Player behind it. LoginStream fills one Stream from top to bottom, and the order of its Add
 * calls is the order of the frames. The numbers of pets, treasures, items and quests follow
 * PlayerSize, while the other rows are fixed. Values come from the index, so apart from the time,
 * equal arguments give equal content. Ids tie the rows together: pets, a gem, activities and the
 * guild are named again further down.
 */
#include "standin/login_stream.h"

#include <chrono>

#include "engine/base/record.h"
#include "net/mud_client_mgr.h"
#include "standin/client_link.h"
#include "standin/rows.h"

namespace standin {

using namespace client;
using namespace DataPacket;
using boost::json::array;

namespace {

constexpr int petKinds = 6;
constexpr int64_t day = 24 * 3600;

std::string Numbered(const char* text, int number) {
    return fmt::format(fmt::runtime(text), number);
}

int64_t Now() {
    return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

// Collects encoded frames in the order in which packets are added. Packets come ready made, as a
// list of values by position, or as a long list to be split.
class Stream {
 public:
    template <class Packet>
    void Add(const Packet& packet) {
        frames.push_back(ClientLink::FrameOf(packet));
    }
    /// A packet with those fields.
    template <class Packet>
    void Add(std::initializer_list<boost::json::value_ref> fields) {
        const array values(fields);
        size_t next = 0;
        Packet packet;
        engine::Access::OwnFields<Packet>([&](std::string_view name, auto field) {
            // Fields beyond the given values keep their defaults, so a packet can be written with
            // just its first ones.
            if (next >= values.size()) return;
            const auto& value = values[next++];
            if constexpr (std::is_same_v<std::remove_cvref_t<decltype(packet.*field)>, array>)
                packet.*field = value.as_array();
            else if (!engine::ReadValue(value, packet.*field))
                throw std::invalid_argument(std::string(name));
        });
        Add(packet);
    }
    /// A long list in several packets, each small enough for a frame.
    template <class Packet, class Make>
    void AddList(int count, Make make) {
        // The 4999 materials of a very rich player make 17 packets, 16 full ones and one of 199. A
        // count of 0 or less makes none.
        constexpr int most = 300;
        for (int first = 0; first < count; first += most) {
            array rows;
            for (int i = first; i < std::min(count, first + most); ++i) rows.push_back(make(i));
            Packet packet;
            packet.data = std::move(rows);
            Add(packet);
        }
    }

    std::vector<Bytes> frames;
};

}  // namespace

std::string ItemId(int index) {
    // These eleven are as many as PlayerSize has items by default, so invented ids begin with
    // index 11, as IT900011.
    static constexpr const char* known[] = {"IT00910", "IT00500",  "IT00700", "IT00701", "IT00800", "IT00301",
                                            "IT00015", "IT110000", "IT17000", "IT40007", "IT50004"};
    return index < int(std::size(known)) ? known[index] : Numbered("IT9{:05}", index);
}

std::string QuestId(int index) {
    static constexpr const char* known[] = {"QD001", "QD002"};
    return index < int(std::size(known)) ? known[index] : Numbered("QX{:05}", index);
}

std::vector<Bytes> LoginStream(const PlayerSize& size, const std::string& playerGuid, const std::string& playerName) {
    Stream to;
    // Read once, so that the times in the stream fit each other, such as the message of a minute
    // ago and the mail with a time one day ahead.
    const int now = int(Now());

    // The player.
    array look = {playerGuid, playerName, 1, 2, 1, 1, 1, 12000, 340, 0, 0, now - 30 * day};
    // The ten places of Player::look in their order, with the same pieces as FirstLook(2).
    for (const char* part : {"0", "AT22001", "0", "AT24002", "0", "0", "0", "0", "AT29501", "0"}) look.push_back(part);
    to.Add<CCharScore>({look});
    to.Add<CPropLong>({int(CPropLongType::Timestamp), now});
    to.Add<CPropMix>({int(CPropMixType::BagInfo), array{60, 70, 80, 90}});
    to.Add<CPropLong>({int(CPropLongType::HatchCoin), 25});
    to.Add<CPropByte>({int(CPropByteType::ArenaTimes), 5});
    to.Add<CPropStr>({int(CPropStrType::PictureList), "E0"});
    to.Add<CPropStr>({int(CPropStrType::AnimationList), "F0"});
    to.Add<CPropMix>({int(CPropMixType::CommandSkill), array{"CS001"}});
    to.Add<CPropStr>({int(CPropStrType::Guild), "guild-1"});

    // Activities come before what depends on them.
    for (const char* id : {"EVENT005", "EVENT008", "EVENT011", "EVENT018", "EVENT024", "EVENT030", "EVENT103"})
        to.Add<CActivityCtl>({1, array{id, 1, now - day, now + 7 * day, now + 7 * day, array()}});
    // The three ids here, and Event018 below, belong to activities from the loop above; another
    // one added here needs its place there, too.
    to.Add<CEvent>({"EVENT008", 1, array{2, "QZ001", 1, 3, 10, 30, 0}});
    to.Add<CEvent>({"EVENT024", 3, array{"IT00910", 2}});
    to.Add<CEvent>({"EVENT030", 1, array{2, 3, 1, 1}});
    to.Add<CPropMix>({int(CPropMixType::Event018), array{30, 100, 3000, 20, 100, 1000, 100, 1, 9, 2, 9, 3, 9, 0, 5}});
    to.Add<CPropLong>({int(CPropLongType::FestivalBpExp), 250});
    to.Add<CPropStr>({int(CPropStrType::GeneralBattlePassRecord), "80"});

    // What it owns.
    for (int i = 0; i < size.pets; ++i) {
        // Later rows name pet-0 to pet-4 and gem-0, so a size with fewer than five pets or without
        // a treasure leaves those names without an owner.
        CPetAdd pet;
        pet.guid = Numbered("pet-{}", i);
        // Kinds go round from PT00001 to PT00006, so pet-6 is PT00001 again.
        pet.gid = Numbered("PT{:05}", i % petKinds + 1);
        pet.abilityLv = uint8_t(i % 5 + 1);
        pet.birthday = now - i;
        array attributes;
        // The first six values lie between 100 and 999, the other fifteen are 5. For pet-1, value
        // 2 is 100 + (37 + 22) % 900 = 159.
        for (int value = 0; value < 21; ++value)
            attributes.push_back(value < 6 ? 100 + (i * 37 + value * 11) % 900 : 5);
        // The same order as in Player::Tell: values, skills, level, nickname, level and progress
        // of the intimacy, generation.
        pet.data = {attributes, array{"SK100001", i % 2 ? "SK100002" : "0"}, i % 15, "", i % 10, 40, i % 3 + 1};
        to.Add(pet);
    }
    for (int i = 0; i < size.treasures; ++i)
        to.Add<CGemAdd>({array{Numbered("gem-{}", i), i % 2 ? "IT10002" : "IT10001", now - i, i % 11, 0, "NA001",
                               i % 10 + 1, "NA002", 1}});
    to.AddList<CItem>(1, [](int i) { return array{ItemId(i), 3}; });
    // Index 0 went out as the item above, so the materials start with index 1 and are one fewer.
    to.AddList<CMaterial>(size.items - 1, [](int i) { return array{ItemId(i + 1), i + 1}; });
    to.Add<CSoulBeastAdd>({"PT00001", 2, 3, 40, now - day});
    to.Add<CFashion>({4, array{"AT24101"}});
    to.Add<CPetParty>(
        {2, array{1, "pet-0", "pet-1", "0", "0", "0", "0", "gem-0", "0", "0", "0", "0", "0", "CS001", "A"}});
    to.Add<CPetParty>({1, array{1, 1}});

    // Growing.
    to.Add<CBeastMaster>({1, array{7, 12}});
    to.Add<CBeastMaster>({2, array{55}});
    to.Add<CBeastMaster>({4, array{"FB001", 1, "FB002", 0, "FB003", 1}});
    to.Add<CBeastMaster>({3, array{"BL001", 1}});
    to.Add<CEggHatch>({3, array{1, 1, 1, 0, 0, 0, 0, 0}});
    // Thirteen entries come first, and the loop below appends 21 more, as many as Pet::values has.
    array creature = {2, "PT00002", 3, 10, 1, 5, 0, 1, 900, "SK100002", "0", "0", "0"};
    for (int value = 0; value < 21; ++value) creature.push_back(value < 6 ? 200 + value : 0);
    to.Add<CEggHatch>({1, Rows({array{1, "IT00900", 0, 1}, creature, array{3, ""}})});
    to.Add<CPetGene>({3, array{1, 1, 0}});
    to.Add<CPetGene>({1, Rows({array{1, "pet-2", "pet-3", 600, 0}, array{2}})});
    to.Add<CGarden>({1, array{40, 10}});
    to.Add<CGarden>({2, array{"pet-4", ""}});
    to.Add<CPropLong>({int(CPropLongType::IdleTime), 3600});

    // The way so far.
    to.Add<CEpisodeUnlock>({1, "EP00102", "SG102001"});
    to.Add<CEpisodeStat>({7, "EP00701", 2});
    to.Add<CDayTime>({2, 1, 0});
    to.Add<CEggHunt>({4, array{1, 1, 0}});
    to.Add<CMiniMap>({1, 1});
    to.Add<CPropByte>({int(CPropByteType::RainbowMode), 1});
    to.Add<CPropMix>({int(CPropMixType::WeatherForcast), array{now, 1, 2, 1}});
    CStoryline story;
    story.plotId = "PL10002";
    story.type = 1;
    story.title = "PL10002";
    story.desc = "STORY_HATCH";
    story.args = {1};
    story.neededQty = 1;
    story.itemId = "IT00002";
    story.amount = 100;
    to.Add(story);
    // AddList does not fit here, as the rows sit one level deeper, behind a number. 1500 quests
    // make 8 packets, the last with 100.
    constexpr int perPacket = 200;
    for (int first = 0; first < size.quests; first += perPacket) {
        array quests;
        for (int i = first; i < std::min(size.quests, first + perPacket); ++i)
            quests.push_back(array{QuestId(i), i % 3, i % 5});
        to.Add<CQuest>({1, array{1, quests}});
    }
    to.Add<CPunchIn>({2, array{1, 1, 0}});
    to.Add<CBookList>({1, array{"E0"}});
    to.Add<CBookList>({3, array{boost::json::object{{"PT00001", "C0"}}}});

    // Shops and people.
    to.Add<CStore>(
        {1, Rows({array{1, 2, "IT00700", "IT00002", 20, 18, 5, 1}, array{1, 1, "PT00003", "IT00001", 90, 90, 0}})});
    to.Add<CMall>({3, Rows({array{7,   1, 1,   "0", "410015", "IT00700", 2, "0", 0,  "0", 0,
                                  "0", 0, "0", 0,   0,        1,         0, "",  "", 0,   "0"}})});
    to.Add<CMall>({1, Rows({array{7, 1}})});
    to.Add<CGacha>({"POOL01", 3, array{12, 10}});
    to.Add<CTimeBundle>({1, Rows({array{5, "com.game.2_10_1", 1, "com.game.2_10_1", 1, "com.game.2_10_1", -1, 900}})});
    to.Add<CMonthlyCard>({1, array{12, 0}});
    to.Add<CMail>({2, Rows({array{"mail-1", "GM", now, "<MAIL_T1>", boost::json::object(), now + day, 1, 0, 0}})});
    to.Add<CMail>({6, array{1}});
    to.Add<CQueryResult>({2, Rows({array{100, now - 60, "player-2", "Hello", "Wu", 1, 1}})});
    to.Add<CQueryResult>({5, array{"guild-1", "Tides", 1, 1, 1, 1, 3, 2, 30, 4, 500, "Welcome"}});
    // The player stands among the members with the same guid and name as in his own row at the
    // top, so both places must agree.
    to.Add<CQueryResult>({6, Rows({array{"guild-1", "player-2", "Wu", 1, 1, 4, now, 0, 80},
                                   array{"guild-1", playerGuid, playerName, 1, 1, 1, now, 0, 20}})});
    // The same four signals in the same order as in Game::Welcome. They close the stream, so
    // further packets belong above them.
    to.Add<CSignal>({3});
    to.Add<CSignal>({4});
    to.Add<CSignal>({5});
    to.Add<CSignal>({1});
    return to.frames;
}

}  // namespace standin
