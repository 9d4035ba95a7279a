/*
 * Checks how pets, mobs and bosses get their attributes, skills and scores from table rows, server
 * packets and cards. The fixture loads the tables and then writes a small family of rows that
 * refer to each other by id: a pet, its beast, its skills and its inborn ability. A test alters
 * further rows before it makes the object that reads them. Expected numbers follow from these
 * rows, so changing a shared row moves results in several tests.
 */
#include "core/subscriptions.h"
#include "data/tables/game_data_manager.h"
#include "game/pets/enemy.h"
#include "game/pets/pet.h"
#include "game/pets/pet_card_data.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using testing::ElementsAre;

class CreaturesTest : public EngineTest {
 protected:
    CreaturesTest() {
        Tables().Initialize();
        Table<beast_base>().Alter({.bt_ID = "BT1",
                                   .pet_model = "fox",
                                   .pet_tag = 3,
                                   .pet_race = 1,
                                   .base_hp = 1000,
                                   .base_patk = 100,
                                   .base_pdef = 15});
        pet.pt_ID = "PT1";
        pet.bt_ID = "BT1";
        pet.pt_rank = 3;
        pet.abilityname_id = "AB001";
        // Listed against the order of both id and rank, so that a list which is merely copied can
        // be told from a sorted one.
        pet.default_skill = "SK2,SK1";
        pet.mating_time = "3600,7200,10800";
        pet.resolve = "IT00002,500,IT00018,1";
        pet.skillpool_id = "pool";
        Table<pet_base>().Alter(pet);
        AddSkill("SK1", 1);
        AddSkill("SK2", 4);
        Table<ability_born>().Alter({.bornAbility_id = "AB001", .bornAbility_level = 3});
    }
    static void AddSkill(const char* id, int rank) {
        skill_base_active row;
        row.skill_id = id;
        row.skill_rank = rank;
        row.atk_target = int(SkillTarget::OurAll);
        Table<skill_base_active>().Alter(row);
    }

    // Kept as a member so that a test can change one column and write the whole row again under
    // the same id.
    pet_base pet;
};

TEST_F(CreaturesTest, AttributesComeInSixOrTwentyOne) {
    FightQuality quality;
    std::vector<int> all(21);
    for (int i = 0; i < 21; ++i) all[size_t(i)] = i + 1;
    quality.SetValues(all);
    EXPECT_THAT(quality.ToAttr21(), testing::ElementsAreArray(all));
    // Seven values are neither six nor twenty-one, so they are ignored and MaxHp keeps the 1 from
    // before.
    quality.SetValues(std::vector<int>(7, 99));
    EXPECT_EQ(quality.MaxHp, 1);
    // Six values replace only the first six attributes. CriticalRate, the seventh, keeps its 7,
    // and the last one keeps its 21, which the sum below doubles to 42. Hp is not set along with
    // MaxHp.
    quality.SetValues(std::vector<int>(6, 99));
    EXPECT_EQ(quality.Hp, 0);
    EXPECT_EQ(quality.Speed, 99);
    EXPECT_EQ(quality.CriticalRate, 7);
    EXPECT_EQ((quality + quality).ResistAngerRate, 42);
}

TEST_F(CreaturesTest, ScoresFollowTheirFormulas) {
    FightQuality quality;
    quality.PhysicalDefense = quality.MagicDefense = 500;
    quality.DodgeRate = 1000;
    EXPECT_EQ(quality.DefenseScore(), 800);
    quality.PhysicalAttack = quality.MagicAttack = 100;
    quality.CriticalRate = 1000;
    EXPECT_EQ(quality.AttackScore(), 300);
    EXPECT_EQ(FightPower(quality, std::vector{1, 4}), 1600);
}

TEST_F(CreaturesTest, KindsReadTheirTables) {
    const PetData data("PT1", 3);
    EXPECT_TRUE(data.Check());
    EXPECT_EQ(data.BaseKey(), "Image/base_mobs_03.png");
    EXPECT_EQ(data.StrategyIconKey(), "StrategyIcon/pz000001.png");
    EXPECT_EQ(data.AbilityLevel(), 3);
    EXPECT_THAT(data.DefaultSkills(), ElementsAre("SK1", "SK2"));
    // The generation picks an entry of the list and is held within its ends: -1 takes the first
    // time, 9 the last.
    const std::pair<int, int> matingTimes[] = {{-1, 3600}, {1, 7200}, {9, 10800}};
    for (const auto& [generation, seconds] : matingTimes) EXPECT_EQ(data.GetMatingTimeSeconds(generation), seconds);
    // The column alternates between item and amount, so its four parts make two items.
    const auto items = data.GetReleaseItems();
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(items[0].amount, 500);
    EXPECT_EQ(SkillData("SK1").RangeKey(), "Image/comn_skill_atkrange_03.png");
    EXPECT_FALSE(PetData("PT9").Check());
}

TEST_F(CreaturesTest, ElementsAndStrategiesBeatEachOther) {
    // Each call writes the row X over the last one, and BeastData is made only after that, so the
    // cases don't mix.
    const auto bonus = [](int tag, int race, ElementType attack, StrategyType attacker) {
        Table<beast_base>().Alter({.bt_ID = "X", .pet_tag = tag, .pet_race = race});
        return BeastData("X").GetDamageBonus(attack, attacker);
    };
    EXPECT_EQ(bonus(1, 1, ElementType::Fire, StrategyType::Stone), 0);
    EXPECT_EQ(bonus(2, 3, ElementType::Water, StrategyType::Stone), 0);
    EXPECT_EQ(bonus(3, 3, ElementType::Fire, StrategyType::Scissors), 2);
    EXPECT_EQ(bonus(3, 3, ElementType::Physics, StrategyType::Paper), 0);
}

// Makes a pet as the server would send it. The data must be a JSON array with attributes first,
// then skills, with the nickname fourth and the generation last. The two bits set in the status
// stand for mating and being on the farm.
Pet MakePet(std::string guid, const char* data) {
    DataPacket::CPetAdd packet;
    packet.guid = std::move(guid);
    packet.gid = "PT1";
    packet.status = 0x41;
    packet.abilityLv = 3;
    packet.data = ParseJson(data)->as_array();
    return Pet(packet);
}

TEST_F(CreaturesTest, PetsComeFromTheServer) {
    const Pet made = MakePet("u1", R"([[900,1,2,3,4,5],["0","SK2"],4,"小火",7,8,2])");
    EXPECT_TRUE(made.isMating && made.isFarm);
    EXPECT_FALSE(made.isFollow);
    EXPECT_EQ(made.fightQuality.Hp, 900);
    EXPECT_EQ(made.Awakening(), 3);
    EXPECT_EQ(made.Nickname(), "小火");
    // Skills are kept by their place, counted from 1. A "0" marks an empty place, so SK2 stays at
    // 2 and doesn't move up.
    EXPECT_EQ(made.skills.count(1), 0u);
    EXPECT_EQ(made.BestSkill()->data.Id(), "SK2");
    EXPECT_EQ(made.generation, 2);
    // Data that is too short throws from the constructor, so no half-filled pet comes into being.
    EXPECT_THROW(MakePet("u2", "[[1],[]]"), std::runtime_error);
}

TEST_F(CreaturesTest, PetsAreOrderedStably) {
    std::vector<std::shared_ptr<Pet>> pets;
    for (const int hp : {100, 300, 100, 200}) {
        pets.push_back(std::make_shared<Pet>());
        pets.back()->fightQuality.MaxHp = hp;
        // The size after the push numbers the pets from 1, so a guid tells where its pet stood at
        // first.
        pets.back()->guid = std::to_string(pets.size());
    }
    // Sorts the shared list in place, so each call starts from the order that the last one left.
    const auto order = [&](PetOrder by, Order direction) {
        Pet::OrderPets(pets, by, direction);
        std::string guids;
        for (const auto& one : pets) guids += one->guid;
        return guids;
    };
    EXPECT_EQ(order(PetOrder::Hp, Order::Descending), "2413");
    // These pets have equal times, so a stable sort must leave the order by Hp as it is.
    EXPECT_EQ(order(PetOrder::GetTime, Order::Ascending), "2413");
    EXPECT_EQ(order(PetOrder::Power, Order::Ascending), "1342");
}

TEST_F(CreaturesTest, PoolsTellTheChancesOfDraws) {
    pet_skill_pool pool;
    pool.skillpool_id = "pool";
    pool.skill_01 = "A", pool.skill_02 = "B", pool.skill_03 = "C", pool.skill_04 = "D";
    pool.weight_01 = 60, pool.weight_02 = 30, pool.weight_03 = 10;
    Table<pet_skill_pool>().Alter(pool);
    SkillPoolData pools;
    auto list = pools.GetSkillPoolItemDataList("pool");
    ASSERT_EQ(list.size(), 3u);
    // One row for each number of draws. Draws don't put a skill back: with two, A has 60% at
    // first, plus 30% * 60/70 after B and 10% * 60/90 after C, which makes 92.381%.
    const std::vector<std::vector<double>> chances{{0, 0, 0}, {60, 30, 10}, {92.381, 78.333, 29.286}, {100, 100, 100}};
    for (int draws = 0; draws < 4; ++draws) {
        SkillPoolData::CalculateSkillPoolChance(list, draws);
        for (size_t i = 0; i < 3; ++i) EXPECT_NEAR(list[i].finalChance, chances[size_t(draws)][i], 0.001);
    }
    // The row must change before the pet is made, which reads its default skill from it.
    pet.default_skill = "SK1";
    Table<pet_base>().Alter(pet);
    Pet one("PT1", 1);
    one.SetSkillPoolData(pools);
    ASSERT_EQ(one.skillPool.size(), 4u);
    EXPECT_EQ(one.skillPool[0].skillId, "SK1");
    // The default skill leads the three from the pool, and the rarest of those comes next, with
    // its chance for a single draw.
    EXPECT_NEAR(one.skillPool[1].finalChance, 10, 0.001);
}

TEST_F(CreaturesTest, EnemiesGrow) {
    Table<mob_base>().Alter(
        {.mo_ID = "M", .bt_ID = "BT1", .effect_id = "0", .grow_hp = 50, .default_skill = "SK2,SK1,SK1"});
    EXPECT_EQ(Mob("M", 20).fightQuality.Hp, 2100);
    // One level more brings 250 where grow_hp is 50, so growth is not simply one grow_hp a level.
    EXPECT_EQ(Mob("M", 21).fightQuality.Hp, 2350);
    EXPECT_EQ(Mob("M", 0).fightQuality.PhysicalDefense, 13);
    // A skill that is listed twice counts once.
    EXPECT_EQ(Mob("M", 1).skills.size(), 2u);
    EXPECT_TRUE(Mob("M", 1).data.Check());
    Table<mob_base>().Alter({.mo_ID = "N", .bt_ID = "BT1", .effect_id = "gone", .grow_patk = 95});
    const Mob other("N", 56);
    EXPECT_TRUE(other.data.Check()) << "it can do without its ability";
    EXPECT_EQ(other.fightQuality.PhysicalAttack, 1991) << "as doubles have it";
    Table<boss_base>().Alter({.bo_ID = "B", .bt_ID = "BT1", .grow_patk = 20, .default_skill = "SK2,SK1"});
    Boss boss("B", 10);
    EXPECT_EQ(boss.PhysicalAttack(), 222);
    // PhysicalAttack() follows the level as it is now, while fightQuality keeps what was worked
    // out when the boss was made.
    boss.level = 20;
    EXPECT_EQ(boss.PhysicalAttack(), 244);
    EXPECT_EQ(boss.fightQuality.PhysicalAttack, 222);
    EXPECT_EQ(boss.skills.at(1).data.Id(), "SK1");
}

TEST_F(CreaturesTest, BrokenCardsLeaveTheOldOne) {
    PetCardData card;
    // The last text holds Hp before MaxHp and the rest, so 9 is Hp and the closing 5 is Speed. The
    // "0" among the skills adds none.
    card.SetData(ParseJson(R"([["u","PT1","n",1,2,"AB",3,4,5,6,7,"","SK1,0","9,10,1,2,3,4,5"]])")->as_array());
    const Pet shown(card);
    EXPECT_EQ(shown.fightQuality.Hp, 9);
    EXPECT_EQ(shown.fightQuality.Speed, 5);
    EXPECT_EQ(shown.skills.size(), 1u);
    // This card lacks most of its fields, so it is refused as a whole and not even its guid gets
    // in.
    card.SetData(ParseJson(R"([["other","PT1"]])")->as_array());
    EXPECT_EQ(card.guid, "u");
}

}  // namespace
}  // namespace client
