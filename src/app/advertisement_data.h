#pragma once

#include "engine/base/describe.h"

namespace client {

/// What a film is watched for.
enum class AdvertisementRewardEnum {
    NONE,
    PET_EVAL,
    IDLE_INCOME,
    COIN_STORE,
    SECRET_REWARD,
    PET_EXPLORE,
    DAILY_GIFT,
    WEEKLY_GIFT,
    MONTHLY_GIFT,
    SKY_WALKER_STORE,
    ALICE_STORE
};
ENUM_NAMES(AdvertisementRewardEnum, NONE, PET_EVAL, IDLE_INCOME, COIN_STORE, SECRET_REWARD, PET_EXPLORE, DAILY_GIFT,
           WEEKLY_GIFT, MONTHLY_GIFT, SKY_WALKER_STORE, ALICE_STORE)

/// How often the player took what films give, and whether there are films at all: without them, it is given at once.
struct AdvertisementData {
    bool isAdMobOn = true;

    int petEvalCount = 0, idleIncomeCount = 0, coinStoreRefreshCount = 0, skyWalkerStoreRefreshCount = 0,
        secretRewardCount = 0, dailyAdPackageCount = 0, viewDailyAdCountForWeek = 0, viewDailyAdCountForMonth = 0,
        weeklyAdPackageReceivedFlag = 0, monthlyAdPackageReceivedFlag = 0, aliceStoreRefreshCount = 0,
        newYearStoreRefreshCount = 0;
};

}  // namespace client
